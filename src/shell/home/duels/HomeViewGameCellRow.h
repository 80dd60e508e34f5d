/*
 * The data of a list row with up to three games, and the view that hands each of them to the cell
 * at the same place.
 */
#pragma once

#include <array>

#include "duel/lists/HomeViewGameData.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::shell {

class HomeViewClassicGame;

struct GameRowCell : ui::FixedCellData<420> {
  static constexpr size_t Length = 3;

  duel::ClassicCellType CellType = duel::ClassicCellType::LocalUserTurn;
  std::array<std::shared_ptr<duel::HomeViewGameData>, Length> Games;  // from the left; none for an empty place
  bool ShowLoader = false;

  // Only the number of the cell type goes into the key, so a change of games or of the loader
  // leaves it the same.
  std::string Key() const override { return fmt::format("duels {}", int(CellType)); }
};

class HomeViewGameCellRow : public ui::CellView<GameRowCell> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("gameCells", &HomeViewGameCellRow::_gameCells),
                                  Field("loader", &HomeViewGameCellRow::_loader));
  }

 private:
  std::vector<Ref<HomeViewClassicGame>> _gameCells;
  Ref<GameObject> _loader;
};

}  // namespace vexmo::shell
