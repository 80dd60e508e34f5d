/*
 * Declares the marker of one question, which keeps its state beside the picture drawn from it.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Particles.h"

namespace vexmo::solo {

class SingleModeAnswerMarker : public Component {
 public:
  // A wrong answer has no state of its own here.
  enum class State { None, Correct };

  State GetState() const { return _state; }
  // animate matters for Correct only; None is set without any effect.
  void SetState(State state, bool animate = true);

  static constexpr auto Fields() {
    using M = SingleModeAnswerMarker;
    return FieldTable(Field("image", &M::_image), Field("empty", &M::_emptySprite),
                      Field("correct", &M::_correctSprite), Field("particles", &M::_particles));
  }

 private:
  Ref<Image> _image;
  SpriteRef _emptySprite, _correctSprite;
  Ref<Particles> _particles;
  State _state = State::None;
};

}  // namespace vexmo::solo
