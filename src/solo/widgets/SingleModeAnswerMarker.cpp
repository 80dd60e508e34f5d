/*
 * Draws an answer's state as a sprite, with a punch and particles for a correct one.
 */
#include "solo/widgets/SingleModeAnswerMarker.h"

#include "engine/motion/Tween.h"

namespace vexmo::solo {

void SingleModeAnswerMarker::SetState(State state, bool animate) {
  _state = state;
  _image->SetSprite(state == State::Correct ? _correctSprite : _emptySprite);
  if (state != State::Correct) return;
  // Only Correct sets the colour; going back to None leaves it.
  _image->SetColour({});
  if (!animate) return;
  Tween::PunchScale(_image->Object(), Vector2{0.4f, 0.4f}, 0.3);
  _particles->Play();
}

const Register<SingleModeAnswerMarker> registered;

}  // namespace vexmo::solo
