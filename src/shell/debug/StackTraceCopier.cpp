/*
 * Starts a timer of half a second when the pointer goes down and cancels it when the pointer comes
 * up, so a short tap copies nothing. When the time runs out, the device vibrates and the text goes
 * to the clipboard.
 */
#include "engine/canvas/Text.h"
#include "engine/core/DelayedCall.h"
#include "engine/input/PointerHandlers.h"
#include "platform/Clipboard.h"
#include "platform/Vibration.h"

namespace vexmo::shell {

namespace {

// Copies its text when that is held.
class StackTraceCopier : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  void OnPointerDown(const PointerEvent&) override {
    _hold = DelayedCall::After(timeToTriggerCopy, {this, &StackTraceCopier::Copy});
  }
  void OnPointerUp(const PointerEvent&) override { _hold.Cancel(); }

 private:
  static constexpr double timeToTriggerCopy = 0.5;

  void Copy() {
    platform::Vibration::Get().Vibrate();
    // The text is read when the hold completes, from the same object.
    platform::Clipboard::Get().SetText(GetComponent<Text>()->Content);
  }

  DelayedCall _hold;
};

}  // namespace

const Register<StackTraceCopier> registered;

}  // namespace vexmo::shell
