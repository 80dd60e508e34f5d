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
  if (_hold->indicator) _hold->indicator->AddHolder(autoHide, textPosition);
}

void LoadingOverlay::Release() const {
  if (_hold) _hold->End();
}

}  // namespace vexmo::ui
