/*
 * Ties one holder of the loading indicator to a hold that all copies share. It ends with the last
 * copy, at Release or after the delay, and the exchange to null makes sure it is counted off once.
 */
#include "ui/overlays/LoadingOverlay.h"

namespace vexmo::ui {

struct LoadingOverlay::Hold {
  Ref<LoadingIndicatorFullscreen> indicator = LoadingIndicatorFullscreen::Instance();

  ~Hold() { End(); }
  void End() {
    if (LoadingIndicatorFullscreen* held = std::exchange(indicator, nullptr)) held->RemoveHolder();
  }
};

LoadingOverlay::LoadingOverlay(bool autoHide, LoadingTextPosition textPosition) : _hold(std::make_shared<Hold>()) {
  if (!_hold->indicator) return;
  _hold->indicator->AddHolder(textPosition);
  // Held weakly, or the call itself would keep the overlay up.
  if (autoHide)
    DelayedCall::After(LongestUnlessTold, [held = std::weak_ptr(_hold)] {
      if (const auto hold = held.lock()) hold->End();
    });
}

void LoadingOverlay::Release() const {
  if (_hold) _hold->End();
}

}  // namespace vexmo::ui
