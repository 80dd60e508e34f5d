#include "events/modes/vudured/VuduredQuestionCardAnimatorController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

const RegisterComponent<VuduredQuestionCardAnimatorController> vuduredStack("VuduredQuestionCardAnimatorController");

void VuduredQuestionCardAnimatorController::ResetCards() {
  for (size_t i = 0; i < _cards.size(); ++i) {
    RectTransform& card = _cards[i]->Transform();
    if (i == _places.size()) _places.push_back({card.AnchoredPosition, card.Scale});
    Tween::StopAllOf(_cards[i]->Object());
    card.AnchoredPosition = _places[i].position;
    card.Scale = _places[i].scale;
    card.Rotation = {};
  }
  _fourthQuestionCardCanvas->Alpha = 0;
}

void VuduredQuestionCardAnimatorController::AnimateInCards() {
  ResetCards();
  for (size_t i = 0; i < _cards.size(); ++i) {
    const double delay = 0.3 + 0.1 * double(i);
    Tween::Alpha(*_cards[i], 1, 0.2).From(0).Delay(delay + 0.2);
    Tween::Scale(_cards[i]->Object(), _places[i].scale, 0.4)
        .From(0)
        .Delay(delay)
        .Ease(Ease::OutBack.Overshooting(0.8f));
  }
}

Routine VuduredQuestionCardAnimatorController::AnimateNewQuestion() {
  MoveUp(1, _animationDuration, 0);
  MoveUp(2, _animationDuration, 0.1);
  MoveUp(3, 0.01, 0);
  co_await Tween::Alpha(*_fourthQuestionCardCanvas, 1, _animationDuration).Delay(0.2);
}

void VuduredQuestionCardAnimatorController::MoveUp(size_t card, double seconds, double delay) {
  GameObject& object = _cards.at(card)->Object();
  const Place& ahead = _places.at(card - 1);
  Tween::AnchoredPosition(object, ahead.position, seconds).Delay(delay).Ease(Ease::InOutBack);
  Tween::Scale(object, ahead.scale, seconds).Delay(delay).Ease(Ease::InOutBack);
}

}  // namespace vexmo::events
