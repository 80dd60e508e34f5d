/*
 * Opens the rating prompt in its debug mode and checks the frame rate.
 */
#include "engine/screen/Screen.h"
#include "shell/rating/RateusPopupHelper.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using namespace shell;

const Steps registered([](Walk& walk) {
  walk.Teach("open rate-us", [](const Step&) { RateusPopupHelper::TriggerPopup(RateusGameMode::Debug); });
  // Compared as text, so the step has to write the number just as to_string does.
  walk.Teach("expect frame-rate", [](const Step& step) { Expect(std::to_string(Screen::FrameRate()), step.Word(2)); });
});

}  // namespace

}  // namespace vexmo::walks
