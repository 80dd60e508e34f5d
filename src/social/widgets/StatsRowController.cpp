/*
 * Fills three slots from a row's data, then asks for the icon of each category present.
 */
#include "social/widgets/StatsRowController.h"

#include "questions/categories/CategoriesHelper.h"
#include "social/widgets/CategoryBadge.h"

namespace vexmo::social {

namespace {
std::string NameOfCategory(const CategorySuccessRatio& category) {
  // Data without a name falls back on the helper's name for the id.
  return category.categoryName.empty()
             ? questions::CategoriesHelper::GetCategoryName(std::to_string(category.categoryId))
             : category.categoryName;
}
}  // namespace

void StatsRowController::Init(const StatRowData& data) {
  _data = data;
  for (size_t i = 0; i < StatRowData::Length; ++i) {
    const auto& ratio = _data.Ratios[i];
    CategoryStatComponent& stat = *_stats.at(i);
    stat.Object().SetActive(ratio.has_value());
    // Numbers run on across rows and start at 1: StartIndex 3 and slot 1 give 5. An empty slot is
    // hidden and not filled.
    if (ratio) stat.Show(_data.StartIndex + int(i) + 1, NameOfCategory(*ratio), ratio->GetRatioPercent(), "%", false);
  }
  SetIcons();
}

void StatsRowController::SetIcons() {
  for (size_t i = 0; i < StatRowData::Length; ++i)
    if (const auto& ratio = _data.Ratios[i])
      LoadCategoryBadge(ratio->categoryId, {_stats.at(i).Get(), &CategoryStatComponent::SetIcon});
}

const Register<StatsRowController> registered;

}  // namespace vexmo::social
