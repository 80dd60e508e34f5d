/*
 * Declares the cell for the played categories and its data, which works out its own height from
 * the statistics because the number of rows varies.
 */
#pragma once

#include "social/themes/ThemableRuntimeComponents.h"
#include "social/widgets/StatsRowController.h"
#include "ui/lists/CellView.h"

namespace vexmo::social {

struct ProfileViewModel;

struct ProfileViewCategoriesStatsCellData : ui::BaseCellData {
  VexmoUserStatisticsClassic UserStatistics;

 protected:
  float CalculateHeight() const override;  // of the rows that the cell builds
};

// Every played category, the best first, in rows of three.
class CellProfileCategoriesStats : public ui::CellView<ProfileViewCategoriesStatsCellData> {
 public:
  void Init() override;
  // Fills the cell straight from a profile model, for use outside a list. It copies the
  // statistics, so later changes to the model don't reach the cell.
  void Init(const ProfileViewModel& model);
  float GetHeight() const { return _data ? _data->GetHeight(true) : 0; }

  static constexpr auto Fields() {
    using C = CellProfileCategoriesStats;
    return ExtendFields<ListCell>(Field("topRow", &C::_statsRowTop), Field("row", &C::_statsRowTemplate),
                                  Field("container", &C::_categoriesContainer),
                                  Optional("themable", &C::_themableRuntimeComponents));
  }

 private:
  Ref<StatsRowController> _statsRowTop, _statsRowTemplate;
  Ref<GameObject> _categoriesContainer;
  Ref<ThemableRuntimeComponents> _themableRuntimeComponents;
  // Init destroys everything in here, so the top row, which comes from the view, must never be
  // added.
  std::vector<Ref<StatsRowController>> _statsRowList;  // below the top one
};

}  // namespace vexmo::social
