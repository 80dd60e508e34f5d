/*
 * Turns answer indices into question states, and fades a round's dots in and out to match.
 */
#include "duel/header/HeaderRoundInfo.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::duel {

QuestionState GetQuestionStateFromAnswerIndex(int answerIndex) {
  // Index 0 is the correct answer: -1 gives Waiting, 0 Correct and 2 Wrong.
  return answerIndex < 0 ? QuestionState::Waiting : answerIndex == 0 ? QuestionState::Correct : QuestionState::Wrong;
}

void HeaderRoundInfo::SetState(int questionIndex, QuestionState state) {
  if (questionIndex < 0 || questionIndex >= int(_items.size())) return;
  Image& dot = *_items[questionIndex];
  Tween::StopAllOf(dot);
  if (state == QuestionState::Waiting) {
    Tween::Alpha(dot, 0, 0.4);
    return;
  }
  dot.SetSprite(state == QuestionState::Correct ? _correctSprite : _wrongSprite);
  // A dot in full sight only changes its sprite; one caught in mid-fade gets its entrance again.
  if (dot.Alpha() == 1) return;
  Tween::Alpha(dot, 1, 0.3).Delay(0.3);
  Tween::Scale(dot.Object(), 1, 0.35).From(0.3f).Delay(0.3).Ease(Ease::OutBack.Overshooting(3));
}

void HeaderRoundInfo::Reset() {
  for (int question = 0; question < int(_items.size()); ++question) SetState(question, QuestionState::Waiting);
}

const Register<HeaderRoundInfo> registered;

}  // namespace vexmo::duel
