/*
 * Declares the country ranking cell and its data, a rank and the number of players it is measured
 * against.
 */
#pragma once

#include "social/widgets/StatsMeterComponent.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::social {

struct ProfileViewCountryStatsCellData : ui::FixedCellData<310> {
  int Ranking, NumberOfPlayers;

  // Both arguments are plain integers, so swapping them would compile and show a wrong place.
  ProfileViewCountryStatsCellData(int ranking, int numberOfPlayers)
      : Ranking(ranking), NumberOfPlayers(numberOfPlayers) {}
};

// The player's place among all of the country.
class CellProfileCountryStats : public ui::CellView<ProfileViewCountryStatsCellData> {
 public:
  void Init() override;
  void InitWithData(const ProfileViewCountryStatsCellData& data);

  void OnEnable() override;

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("graph", &CellProfileCountryStats::_countryGraph),
                                  Optional("loader", &CellProfileCountryStats::_loader));
  }

 private:
  Ref<StatsMeterComponent> _countryGraph;
  Ref<ui::LoaderSmall> _loader;
  // Once true it stays true, so the loader isn't brought back when the cell is enabled again.
  bool _initialized = false;
};

}  // namespace vexmo::social
