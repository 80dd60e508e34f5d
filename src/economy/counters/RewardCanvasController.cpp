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
  // Only then: the view below may show meanwhile and make its own counters the latest, and a balance that is updated
  // for another reason would close the bar.
  _topBarAnimator->Show(
      {this, [this, autoClose, onShown] {
         _currencyTarget->RegisterTarget();
         if (autoClose)
           Broadcaster::Subscribe<CurrencyUpdatedMessage>().Do({this, &RewardCanvasController::OnCurrencyUpdated});
         onShown();
       }});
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
