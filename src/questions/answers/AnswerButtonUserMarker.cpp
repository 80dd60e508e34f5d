/*
 * Shows a player's avatar on an answer after a delay, or hides it at once. Visibility is set
 * before the delay, so the button already sees this marker as taken.
 */
#include "questions/answers/AnswerButtonUserMarker.h"

#include "questions/PlayClip.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::questions {

void AnswerButtonUserMarker::Show(const account::CosmeticsData& cosmetics, Colour colour, float delay) {
  _isVisible = true;
  CallAfter(delay, [this, cosmetics, colour] {
    Object().SetActive(true);
    _avatar->GetComponent<social::UserAvatar>()->SetAvatar(cosmetics);
    _background->SetColour(colour);
    Replay(*_animation, _animationClipShowMarker);
  });
}

void AnswerButtonUserMarker::Hide() {
  // Otherwise a Show still waiting would bring the marker back.
  CancelDelayedCalls();
  _isVisible = false;
  Object().SetActive(false);
}

const Register<AnswerButtonUserMarker> registered;

}  // namespace vexmo::questions
