#include "social/widgets/StatsRowController.h"

#include "social/widgets/CategoryBadge.h"

namespace vexmo::social {

const RegisterComponent<StatsRowController> statsRowController("StatsRowController");

void StatsRowController::Init(const StatRowData& data) {
  _data = data;
  for (size_t i = 0; i < StatRowData::Length; ++i) {
    const auto& ratio = _data.Ratios[i];
    CategoryStatComponent& stat = *_stats.at(i);
    stat.Object().SetActive(ratio.has_value());
    if (ratio)
      stat.Show(_data.StartIndex + int(i) + 1, ratio->categoryName, ratio->GetRatioPercent(), "%", false);
    else if (_layoutGroup)
      _layoutGroup->Spacing = -365;
  }
  SetIcons();
}

void StatsRowController::SetIcons() {
  for (size_t i = 0; i < StatRowData::Length; ++i)
    if (const auto& ratio = _data.Ratios[i])
      LoadCategoryBadge(ratio->categoryId, {_stats.at(i).Get(), &CategoryStatComponent::SetIcon});
}

}  // namespace vexmo::social
