#include "economy/counters/RewardCanvasController.h"

#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"

namespace vexmo::economy {

using services::Broadcaster;
using services::CurrencyUpdatedMessage;

const RegisterComponent<RewardCanvasController> rewardCanvasController("RewardCanvasController");

void RewardCanvasController::ShowCurrencyTarget(bool autoClose, Action<> onShown) {
  CancelDelayedCalls();
  _currencyTarget->TryUpdateCounter();
  _currencyTarget->RegisterTarget();
  _topBarAnimator->Show({this, [this, onShown] {
                           // The view below may have shown meanwhile, whose counters then were the latest.
                           _currencyTarget->RegisterTarget();
                           onShown();
                         }});
  if (autoClose)
    Broadcaster::Subscribe<CurrencyUpdatedMessage>().Do({this, &RewardCanvasController::OnCurrencyUpdated});
}

void RewardCanvasController::OnCurrencyUpdated(const CurrencyUpdatedMessage& message) {
  Broadcaster::Unsubscribe(this, &RewardCanvasController::OnCurrencyUpdated);
  CallAfter(message.Duration + 0.5, [this] { HideCurrencyTarget(); });
}

void RewardCanvasController::HideCurrencyTarget() {
  _currencyTarget->UnregisterTarget();
  _topBarAnimator->Hide();
}

}  // namespace vexmo::economy
