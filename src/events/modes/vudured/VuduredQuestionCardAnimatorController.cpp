/*
 * Keeps the cards' places and moves each card one place forward for a new statement. ResetCards
 * has to run first, because it records the places the other methods use.
 */
#include "events/modes/vudured/VuduredQuestionCardAnimatorController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

void VuduredQuestionCardAnimatorController::ResetCards() {
  for (size_t i = 0; i < _cards.size(); ++i) {
    const RectTransform& card = _cards[i]->Transform();
    // Only the first call records, before any card has moved; later ones restore what it found.
    if (i == _places.size()) _places.push_back({card.AnchoredPosition, card.Scale});
    _cards[i]->SetScaleAndPosition(_places[i]);
  }
  _fourthQuestionCardCanvas->Alpha = 0;
}

void VuduredQuestionCardAnimatorController::AnimateInCards() {
  ResetCards();
  for (size_t i = 0; i < _cards.size(); ++i) _cards[i]->Show(_places[i].scale, 0.3 + 0.1 * double(i));
}

Routine VuduredQuestionCardAnimatorController::AnimateNewQuestion() {
  _cards.at(1)->AnimateNewQuestion(_places.at(0), _animationDuration, 0);
  _cards.at(2)->AnimateNewQuestion(_places.at(1), _animationDuration, 0.1);
  // Still transparent, the last card can jump to the third place almost at once.
  _cards.at(3)->AnimateNewQuestion(_places.at(2), 0.01, 0);
  // Ends last, at 0.4 seconds with the default duration against 0.3 for the third card, so waiting
  // for it covers all the moves.
  co_await Tween::Alpha(*_fourthQuestionCardCanvas, 1, _animationDuration).Delay(0.2);
}

const Register<VuduredQuestionCardAnimatorController> registered;

}  // namespace vexmo::events
