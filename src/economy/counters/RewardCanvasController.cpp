#include "economy/counters/CurrencyTarget.h"
#include "economy/counters/TopBarAnimator.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "ui/seams/RewardCanvas.h"

namespace vexmo::economy {

using services::Broadcaster;
using services::CurrencyUpdatedMessage;

// The bar of balances that comes in above everything when a reward is about to fly.
class RewardCanvasController : public ui::RewardCanvas {
 public:
  void ShowCurrencyTarget(bool autoClose, Action<> onShown) override {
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

  void HideCurrencyTarget() {
    _currencyTarget->UnregisterTarget();
    _topBarAnimator->Hide();
  }

  static constexpr auto Fields() {
    return FieldTable(Field("currencyTarget", &RewardCanvasController::_currencyTarget),
                      Field("topBarAnimator", &RewardCanvasController::_topBarAnimator));
  }

 private:
  void OnCurrencyUpdated(const CurrencyUpdatedMessage& message) {
    Broadcaster::Unsubscribe(this, &RewardCanvasController::OnCurrencyUpdated);
    CallAfter(message.Duration + 0.5, [this] { HideCurrencyTarget(); });
  }

  Ref<CurrencyTarget> _currencyTarget;
  Ref<TopBarAnimator> _topBarAnimator;
};

const Register<RewardCanvasController> registered;

}  // namespace vexmo::economy
