#pragma once

#include "duel/question/QuestionContainerClassic.h"
#include "duel/view/GameSubView.h"
#include "questions/view/TryAgainContainer.h"

namespace vexmo::quizzes {
class SpecialRoundManager;
}

namespace vexmo::duel {

// The stage of a round's questions. It tells the round manager of each answer, sells another try in a special quiz, and
// keeps the rooms from changing meanwhile.
class ClassicQuestionViewController : public GameSubView {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

  static constexpr auto Fields() {
    using V = ClassicQuestionViewController;
    return ExtendFields<UIViewController>(
        Field("container", &V::_questionContainer), Field("tryAgain", &V::_tryAgainContainer),
        Field("specialQuizIcon", &V::_specialQuizIcon), Field("monthlyQuizIcon", &V::_monthlyQuizIcon));
  }

 private:
  quizzes::SpecialRoundManager& Quiz() const;  // where another try is sold
  void PreAnswerCurrentQuestion(int answerIndex, int questionIndex, int attempts);
  void AnswerCurrentQuestion(int answerIndex, int questionIndex);

  void OfferRetry(int attempts);
  void Retry();
  void OnContinue();

  Ref<QuestionContainerClassic> _questionContainer;
  Ref<questions::TryAgainContainer> _tryAgainContainer;
  SpriteRef _specialQuizIcon, _monthlyQuizIcon;
};

}  // namespace vexmo::duel
