#pragma once

#include "economy/counters/CurrencyTarget.h"
#include "economy/counters/TopBarAnimator.h"
#include "ui/seams/RewardCanvas.h"

namespace vexmo::economy {

// The bar of balances that comes in above everything when a reward is about to fly.
class RewardCanvasController : public ui::RewardCanvas {
 public:
  void ShowCurrencyTarget(bool autoClose, Action<> onShown) override;
  void HideCurrencyTarget();

  static constexpr auto Fields() {
    return FieldTable(Field("currencyTarget", &RewardCanvasController::_currencyTarget),
                      Field("topBarAnimator", &RewardCanvasController::_topBarAnimator));
  }

 private:
  void OnCurrencyUpdated(const services::CurrencyUpdatedMessage& message);

  Ref<CurrencyTarget> _currencyTarget;
  Ref<TopBarAnimator> _topBarAnimator;
};

}  // namespace vexmo::economy
