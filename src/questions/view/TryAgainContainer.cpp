/*
 * Slides a bar with a paid retry and a free way on into view and out again. Init has to come
 * before Show, which hands the same callback to the offer.
 */
#include "questions/view/TryAgainContainer.h"

#include "economy/currency/Buy.h"
#include "engine/motion/Tween.h"

namespace vexmo::questions {

void TryAgainContainer::Awake() {
  _payToRetryButton->OnClick.Add({this, [this] { economy::Buy(*_retry); }});
  _continueButton->OnClick.Add({this, [this] { _onContinue(); }});
  // The template's own position is the shown one, so it is read before the bar moves down by 200.
  _shownHeight = Transform().AnchoredPosition.y;
  Transform().AnchoredPosition.y = HiddenHeight();
}

void TryAgainContainer::Init(Action<> onContinue) { _onContinue = std::move(onContinue); }

void TryAgainContainer::Show(const economy::Offer& retry) {
  _retry = std::make_shared<economy::Offer>(retry);
  _retry->OnChanged = _onContinue;
  _priceText->Content = std::to_string(retry.Price);
  Slide(true);
}

void TryAgainContainer::Hide() { Slide(false); }

void TryAgainContainer::Slide(bool isShown) {
  // On hiding, the buttons go at once, so none can be tapped during the slide.
  for (const auto& button : {_payToRetryButton, _continueButton}) button->Object().SetActive(isShown);
  Tween::StopAllOf(Object());
  Tween::AnchoredPosition(Object(), OnlyY(isShown ? _shownHeight : HiddenHeight()), 0.5);
}

const Register<TryAgainContainer> registered;

}  // namespace vexmo::questions
