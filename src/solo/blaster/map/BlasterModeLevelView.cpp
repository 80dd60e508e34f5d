/*
 * Fills a map node from the chapter that is being looked at, and lays the stars stored for its
 * level over it.
 */
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/StarRow.h"
#include "solo/map/MapLevelView.h"

namespace vexmo::solo {

// A node with the stars that its puzzle has earned.
class BlasterModeLevelView : public MapLevelView {
 public:
  void Init(int levelIndex, bool completed, bool isEndLevel) override {
    auto& service = BlasterModeService::Instance();
    const BlasterModeLevelConfig& level = service.GetCurrentSeenChapter().levels.at(levelIndex);
    Show(levelIndex, completed, isEndLevel, level.Rewards);

    const auto& results = service.Progress().levelProgress;
    // The results form one list across the chapters, so the index within the chapter is translated
    // first.
    const size_t index = service.GetAggregatedLevelForChapterLevel(service.GetCurrentSeenChapterNumber(), levelIndex);
    // A level beyond the end of the list has no result yet: its row stays hidden and nothing is
    // read from the list.
    _stars->Object().SetActive(completed && !level.IsReward() && index < results.size());
    if (index < results.size()) _stars->Show(results[index].Stars);
  }

  static constexpr auto Fields() {
    using B = BlasterModeLevelView;
    return ExtendFields<MapLevelView>(Field("stars", &B::_stars));
  }

 private:
  Ref<StarRow> _stars;
};

const Register<BlasterModeLevelView> registered;

}  // namespace vexmo::solo
