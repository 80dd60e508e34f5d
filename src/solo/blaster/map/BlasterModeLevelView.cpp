#include "solo/blaster/map/BlasterModeLevelView.h"

#include "solo/blaster/BlasterModeService.h"

namespace vexmo::solo {

const RegisterComponent<BlasterModeLevelView> blasterModeLevelView("BlasterModeLevelView");

void BlasterModeLevelView::Init(int levelIndex, bool completed, bool isEndLevel) {
  auto& service = BlasterModeService::Instance();
  const BlasterModeLevelConfig& level = service.GetCurrentSeenChapter().levels.at(levelIndex);
  Show(levelIndex, completed, isEndLevel, level.Rewards);

  const auto& results = service.Progress().levelProgress;
  const size_t index = service.GetAggregatedLevelForChapterLevel(service.GetCurrentSeenChapterNumber(), levelIndex);
  _stars->Object().SetActive(completed && !level.IsReward() && index < results.size());
  if (index < results.size()) _stars->Show(results[index].Stars);
}

}  // namespace vexmo::solo
