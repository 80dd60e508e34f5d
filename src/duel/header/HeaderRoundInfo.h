/*
 * Declares the states of a question's dot and the component that shows them, one SetState call per
 * question.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/objects/Component.h"

namespace vexmo::duel {

enum class QuestionState { Waiting, Correct, Wrong };

QuestionState GetQuestionStateFromAnswerIndex(int answerIndex);

// One player's three dots for the questions of a round.
class HeaderRoundInfo : public Component {
 public:
  void SetState(int questionIndex, QuestionState state);
  void Reset();

  static constexpr auto Fields() {
    using R = HeaderRoundInfo;
    return FieldTable(Field("items", &R::_items), Field("correct", &R::_correctSprite),
                      Field("wrong", &R::_wrongSprite));
  }

 private:
  // The position is the question's index within the round, and the size bounds what SetState
  // accepts.
  std::vector<Ref<Image>> _items;
  SpriteRef _correctSprite, _wrongSprite;
};

}  // namespace vexmo::duel
