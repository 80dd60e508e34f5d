#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace vexmo::questions {

// After a wrong answer, offers another try for coins: the template "TryAgainBar". It waits below the screen. The free
// way on stands where it always does, and the paid one apart from it.
class TryAgainContainer : public Component {
 public:
  void Init(Action<> onPayToRetry, Action<> onContinue);
  void Show(int price);
  void Hide();

  void Awake() override;

  static constexpr auto Fields() {
    using T = TryAgainContainer;
    return FieldTable(Field("payToRetry", &T::_payToRetryButton), Field("continue", &T::_continueButton),
                      Field("price", &T::_priceText));
  }

 private:
  float HiddenHeight() const { return _shownHeight - Transform().Size().y - 200; }
  void Slide(bool isShown);

  Ref<Button> _payToRetryButton;
  Ref<Button> _continueButton;
  Ref<Text> _priceText;

  Action<> _onPayToRetry;
  Action<> _onContinue;
  float _shownHeight = 0;
};

}  // namespace vexmo::questions
