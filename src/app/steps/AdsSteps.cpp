#include "app/walk/Walk.h"
#include "platform/HouseAds.h"

namespace vexmo::app {

namespace {

// ads work | ads empty | ads broken
const Steps steps([](Walk& walk) {
  walk.Teach("ads", [](const Step& step) {
    auto& house = dynamic_cast<platform::HouseAds&>(platform::AdNetwork::Get());
    house.HasFill = step.Word(1) != "empty";
    house.FailsToShow = step.Word(1) == "broken";
  });
});

}  // namespace

}  // namespace vexmo::app
