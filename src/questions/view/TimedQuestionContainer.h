#pragma once

#include "questions/view/QuestionContainerBase.h"

namespace vexmo::economy {
struct ShopPopupToggledMessage;
}

namespace vexmo::questions {

// A run of questions against the clock, with others in reserve that take the place of failed ones. Whatever ends it is
// booked with the deciding answer, before that shows: whoever closes the game at the result has lost nothing.
class TimedQuestionContainer : public QuestionContainerBase {
 public:
  bool IsLastQuestion() const override { return _currentQuestionIndex + 1 >= _questionCount; }

  void Awake() override;

 protected:
  void InitRun(QuestionList questions, int count, CategoryList categories);  // the first `count` are played

  // Counts an answer, and says whether it brings a win or an end that is to be booked, or none. Where a mode doesn't
  // say otherwise, every answer has to be right.
  virtual std::optional<bool> Judge(int answerIndex);
  virtual void OnDecided(bool isWon) = 0;  // books the result, also while a continue is still on offer

  virtual void ShowCategoryOf(const QuestionDataModel&) {}  // on the front of the card
  virtual int Alternatives() const { return AnswerIndex::Count; }
  void NextQuestion();
  bool IsSwapQuestionsAvailable() const { return _questionCount + _replaced < int(_questions.size()); }  // fresh ones
  int ReplaceQuestion();             // by a spare, which NextQuestion shows; answers the spare's former place
  void NoteAnswer(int answerIndex);  // tracks the tap, or sounds the time-out

  void OnSetAnswerLayout() override { _answers->SetQuestion(CurrentQuestion(), AnswerClick(), Alternatives()); }
  void OnShowOpponentAnswers(int) override {}
  void OnAnswerButtonClick(int answerIndex) override;
  void StartQuestionTimer() override;

  int _questionCount = 0;  // the questions from here on are the spares

 private:
  void OnShopPopupToggled(const economy::ShopPopupToggledMessage& message);

  int _replaced = 0;
  bool _isShopOpen = false;
};

}  // namespace vexmo::questions
