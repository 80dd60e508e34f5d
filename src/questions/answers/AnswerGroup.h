#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "questions/answers/QuestionAnswerButton.h"
#include "questions/models/QuestionDataModel.h"

namespace vexmo::questions {

// A question's answer buttons together: the template "AnswerGroup".
class AnswerGroup : public Component {
 public:
  const std::vector<Ref<QuestionAnswerButton>>& Buttons() const { return _answers; }
  QuestionAnswerButton* ButtonOf(int answerIndex) const;  // or none
  CanvasGroup& Group() const { return *_canvasGroup; }

  // Deals the answers out in a random order, each in its default look. With fewer, the last wrong ones stay behind.
  void SetQuestion(const QuestionDataModel& question, const Action<int>& click, int alternatives = AnswerIndex::Count);

  void SetButtonsActive(bool active);
  void SetInteraction(bool active);  // for the finger and the screen reader
  void DisableAll();

  void AnimateIn(int alternatives, Action<> shown = {});
  void AnimateOut();

  // With the sound of right or wrong; a time-out has none.
  void ShowResult(int selectedAnswerIndex);
  void HighlightCorrect();
  void SpeakResult(int selectedAnswerIndex) const;  // while the screen reader is active

  static constexpr auto Fields() {
    using G = AnswerGroup;
    return FieldTable(
        Field("answers", &G::_answers), Field("group", &G::_canvasGroup), Field("animation", &G::_animation),
        Field("showClip", &G::_animClipShowAnswers), Field("showTwoClip", &G::_animClipShowAnswersTwoAlternatives),
        Field("showThreeClip", &G::_animClipShowAnswersThreeAlternatives), Field("hideClip", &G::_animClipHideAnswers));
  }

 private:
  std::vector<Ref<QuestionAnswerButton>> _answers;
  Ref<CanvasGroup> _canvasGroup;
  Ref<ClipPlayer> _animation;
  ClipRef _animClipShowAnswers;
  ClipRef _animClipShowAnswersTwoAlternatives;
  ClipRef _animClipShowAnswersThreeAlternatives;
  ClipRef _animClipHideAnswers;
};

}  // namespace vexmo::questions
