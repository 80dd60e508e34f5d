/*
 * Slides in the choice to continue or give up and reports what the player decides. Init ties the
 * booster button to OnContinue, and Show unlocks the panel for each failure. Either decision locks
 * it before the owner is told, so that a second tap doesn't follow the first.
 */
#include "solo/widgets/QuestionFailedContainer.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"

namespace vexmo::solo {

constexpr double SlideSeconds = 0.25;

void QuestionFailedContainer::Init(QuestionFailedOffer offer) {
  _offer = std::move(offer);
  // Only Init resets this, so the cap holds over all the failures until the next one.
  _videosOffered = 0;
  _continueButton->Init(_offer.booster);
  _continueButton->OnBoosterUsed = {this, &QuestionFailedContainer::OnContinue};
}

void QuestionFailedContainer::Show() {
  Object().SetActive(true);
  _continueButton->Show();
  _question->SetActive(_continueButton->IsOffered());
  _canvasGroup->IsInteractable = true;
  // A fade from Hide may still run and would switch the panel off after it is shown.
  Tween::StopAllOf(*_canvasGroup);
  Tween::Alpha(*_canvasGroup, 1, SlideSeconds).From(0);
  Tween::AnchoredPosition(*_content, Vector2{}, SlideSeconds).From(Vector2{0, -CanvasSize().y / 2});
}

void QuestionFailedContainer::Hide() {
  _canvasGroup->IsInteractable = false;
  Tween::StopAllOf(*_canvasGroup);
  Tween::Alpha(*_canvasGroup, 0, SlideSeconds).OnComplete({this, [this] { Object().SetActive(false); }});
}

void QuestionFailedContainer::OnContinue(int price, int usedTimes) {
  _canvasGroup->IsInteractable = false;
  _offer.onContinue(price, usedTimes);
}

void QuestionFailedContainer::GiveUpButtonClick() {
  _canvasGroup->IsInteractable = false;
  // With a chance of 30, rolls from 30 up give up at once, as does a reached cap.
  if (Random::Whole(100) >= _offer.chanceOfVideo || _videosOffered >= _offer.videoOfferCap)
    return _offer.onGiveUp(false);
  ++_videosOffered;
  _offer.offerVideo();
}

const Register<QuestionFailedContainer> registered;

}  // namespace vexmo::solo
