/*
 * Teaches walks to bring up the rating prompt on demand, by triggering its helper in debug mode.
 */
#include "app/walk/Walk.h"
#include "shell/rating/RateusPopupHelper.h"

namespace vexmo::app {

namespace {

using namespace shell;

const Steps steps([](Walk& walk) {
  walk.Teach("open rate-us", [](const Step&) { RateusPopupHelper::TriggerPopup(RateusGameMode::Debug); });
});

}  // namespace

}  // namespace vexmo::app
