#include "ads/crosspromo/CrosspromoHelper.h"
#include "platform/HouseAds.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

// ads work | ads empty | ads broken
const Steps registered([](Walk& walk) {
  walk.Teach("ads", [](const Step& step) {
    auto& house = dynamic_cast<platform::HouseAds&>(platform::AdNetwork::Get());
    house.HasFill = step.Word(1) != "empty";
    house.FailsToShow = step.Word(1) == "broken";
  });
  // count 3 games: as if they had been played to their end
  walk.Teach("count", [](const Step& step) {
    for (int i = 0; i < step.Number(1); ++i) ads::CrosspromoHelper::IncreaseSessionCount();
  });
});

}  // namespace

}  // namespace vexmo::walks
