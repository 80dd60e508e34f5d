#include "questions/view/TryAgainContainer.h"

#include "engine/motion/Tween.h"

namespace vexmo::questions {

const RegisterComponent<TryAgainContainer> tryAgain("TryAgainContainer");

void TryAgainContainer::Awake() {
  _payToRetryButton->OnClick.Add({this, [this] { _onPayToRetry(); }});
  _continueButton->OnClick.Add({this, [this] { _onContinue(); }});
  _shownHeight = Transform().AnchoredPosition.y;
  Transform().AnchoredPosition.y = HiddenHeight();
}

void TryAgainContainer::Init(Action<> onPayToRetry, Action<> onContinue) {
  _onPayToRetry = std::move(onPayToRetry);
  _onContinue = std::move(onContinue);
}

void TryAgainContainer::Show(int price) {
  _priceText->Content = std::to_string(price);
  Slide(true);
}

void TryAgainContainer::Hide() { Slide(false); }

void TryAgainContainer::Slide(bool isShown) {
  for (const auto& button : {_payToRetryButton, _continueButton}) button->Object().SetActive(isShown);
  Tween::StopAllOf(Object());
  Tween::AnchoredPosition(Object(), OnlyY(isShown ? _shownHeight : HiddenHeight()), 0.5);
}

}  // namespace vexmo::questions
