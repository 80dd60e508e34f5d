/*
 * Shakes the window for a moment. Vibrate notes its position and starts a repeated step, and Move
 * shifts it to and fro around that position until the steps run out.
 */
#include "platform/Vibration.h"

#include <SDL.h>

#include "engine/core/DelayedCall.h"
#include "engine/core/Log.h"

namespace vexmo::platform {

namespace {
// The window trembles in place of the phone.
class Trembling : public Vibration {
 public:
  void Vibrate() override {
    SDL_Window* window = Window();
    if (!window) return Log::Information("The device vibrates");
    // During a shake only the steps are refilled: the position read now would be a shifted one,
    // and the window would end up there.
    if (!_step.IsPending()) {
      SDL_GetWindowPosition(window, &_x, &_y);
      _step = DelayedCall::Every(0, StepSeconds, {this, &Trembling::Move});
    }
    _stepsLeft = Steps;
  }

 private:
  static constexpr int Steps = 8;
  static constexpr double StepSeconds = 0.016;
  static constexpr int Pixels = 5;

  static SDL_Window* Window() { return SDL_GetWindowFromID(1); }

  void Move() {
    --_stepsLeft;
    // The count runs from 7 down to 0: odd steps shift by -5, even ones by 5, and the last puts
    // the window back.
    const int offset = _stepsLeft == 0 ? 0 : _stepsLeft % 2 == 0 ? Pixels : -Pixels;
    if (SDL_Window* window = Window()) SDL_SetWindowPosition(window, _x + offset, _y);
    if (_stepsLeft == 0) _step.Cancel();
  }

  DelayedCall _step;
  int _stepsLeft = 0;
  int _x = 0, _y = 0;
};
}  // namespace

std::unique_ptr<Vibration> Vibration::Make() { return std::make_unique<Trembling>(); }

}  // namespace vexmo::platform
