#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace vexmo::economy {
struct Offer;
}

namespace vexmo::questions {

// After a wrong answer, offers another try for coins: the template "TryAgainBar". It waits below the screen. The free
// way on stands where it always does, and the paid one apart from it.
class TryAgainContainer : public Component {
 public:
  void Init(Action<> onContinue);
  void Show(const economy::Offer& retry);  // once it doesn't hold any more, its button goes the free way on
  void Hide();

  void Awake() override;

  static constexpr auto Fields() {
    using T = TryAgainContainer;
    return FieldTable(Field("payToRetry", &T::_payToRetryButton), Field("continue", &T::_continueButton),
                      Field("price", &T::_priceText));
  }

 private:
  float HiddenHeight() const { return _shownHeight - 200; }  // near, so that no price passes over the answers
  void Slide(bool isShown);

  Ref<Button> _payToRetryButton;
  Ref<Button> _continueButton;
  Ref<Text> _priceText;

  std::shared_ptr<economy::Offer> _retry;
  Action<> _onContinue;
  float _shownHeight = 0;
};

}  // namespace vexmo::questions
