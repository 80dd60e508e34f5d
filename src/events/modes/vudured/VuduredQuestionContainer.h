/*
 * Declares the component that takes the player through a list of true-or-false statements, one
 * card at a time. Init brings the model, while the scene parts are bound by the names that Fields
 * lists. One vector holds both the statements of the run and the spare ones behind them, and two
 * indices into it tell which statement is current and which spare comes next.
 */
#pragma once

#include "events/modes/vudured/VuduredCorrectQuestionCounter.h"
#include "events/modes/vudured/VuduredQuestionCard.h"
#include "events/modes/vudured/VuduredViewModel.h"
#include "party/round/PartyQuestionCountdown.h"
#include "questions/timer/TimerController.h"

namespace vexmo::solo {
class QuestionFailedContainer;
}

namespace vexmo::events {

// Plays one run of statements. A wrong judgement ends it, unless coins or a video bring one from behind the run.
class VuduredQuestionContainer : public Component {
 public:
  void Init(std::shared_ptr<VuduredViewModel> model);
  void OnShown();

  // The card holds this state, so there is no second flag here that could disagree with it.
  bool AwaitsJudgement() const { return _card->CanAnswer(); }
  bool CorrectAnswerIsTrue() const;

  void Awake() override;

  static constexpr auto Fields() {
    using C = VuduredQuestionContainer;
    return FieldTable(Field("card", &C::_card), Field("counter", &C::_correctCounter), Field("timer", &C::_timer),
                      Field("wrongIndicator", &C::_wrongIndicator), Field("wrongText", &C::_wrongText),
                      Field("failed", &C::_failedContainer), Field("continue", &C::_continueButton),
                      Field("judgeButtons", &C::_judgeButtons), Field("countdown", &C::_countdown));
  }

 private:
  void OnCountDownComplete(bool endedEarly);
  void StartTimer();
  void OnQuestionAnswer(bool judgedTrue);
  void OnRight();
  void OnWrong(bool judgedTrue);
  void OnTimeIsUp();
  void OnContinuePurchased(int price);
  void OnContinueByAd();
  void ReplaceStatement();
  void Resume();
  void EndWithoutWin();
  void ShowContinueButton(Action<> onClick);
  void ShowWrong(bool isShown);

  // std::ssize is signed, so the int index compares without a conversion. With 12 statements,
  // index 11 is the last spare and 12 means that none is left.
  bool SwapQuestionAvailable() const { return _swapQuestionIndex < std::ssize(_questions); }
  // at() throws for an index past the end, so also for an empty list. The reference points into
  // _questions and must not outlive a change to that vector.
  const std::string& Statement() const { return _questions.at(_currentQuestionIndex).question; }

  Ref<VuduredQuestionCard> _card;
  Ref<VuduredCorrectQuestionCounter> _correctCounter;
  Ref<questions::TimerController> _timer;
  Ref<CanvasGroup> _wrongIndicator, _judgeButtons;
  Ref<Text> _wrongText;
  Ref<solo::QuestionFailedContainer> _failedContainer;
  Ref<ui::VXButton> _continueButton;
  Ref<party::PartyQuestionCountdown> _countdown;

  std::shared_ptr<VuduredViewModel> _model;
  questions::QuestionList _questions;
  int _questionCount = 0;  // the statements from here on are the swap buffer
  // Both count from the start of _questions: with a _questionCount of 10 and 12 statements, 0 to 9
  // are the run and 10 and 11 the spares.
  int _currentQuestionIndex = 0, _swapQuestionIndex = 0;
  int _correctQuestionCount = 0, _score = 0;
};

}  // namespace vexmo::events
