/*
 * Runs a game of statements to judge by time. After the countdown each statement passes through
 * the same loop: the card shows it, StartTimer opens the card and the clock, and OnQuestionAnswer
 * goes to OnRight or OnWrong. A right one scores and brings the next statement or the end. A wrong
 * one ends the run or leads to a continue, which swaps in a spare statement. The score, the
 * current index and the swap index carry the run's state.
 */
#include "events/modes/vudured/VuduredQuestionContainer.h"

#include "economy/rewards/EntryFee.h"
#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "events/modes/ContinueOffer.h"
#include "events/modes/RunRules.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "services/audio/AudioManager.h"
#include "services/texts/Localisation.h"
#include "solo/widgets/QuestionFailedContainer.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::events {

using services::AudioEnum;
using services::Localisation;
using tracking::EventPurchaseType;

namespace {

constexpr float TimeToAnswerQuestion = 20;
constexpr double Fade = 0.4;

// Silences what is playing, so the sound of a result does not overlap the last one.
void PlayAlone(AudioEnum sound) {
  if (auto* audio = services::AudioManager::Instance()) {
    audio->StopAllAudio();
    audio->PlayAudio(sound);
  }
}

}  // namespace

void VuduredQuestionContainer::Awake() { _timer->OnTimeIsUp.Add({this, &VuduredQuestionContainer::OnTimeIsUp}); }

void VuduredQuestionContainer::Init(std::shared_ptr<VuduredViewModel> model) {
  _model = std::move(model);
  // A copy of the run's own, as continues overwrite statements in it.
  _questions = _model->Questions;
  // A limit of 10 with 12 statements gives a run of 10. The spares for continues are then at 10
  // and 11, where the swap index starts.
  _questionCount = std::min(_model->LevelConfig.QuestionParams.MaxQuestions->front(), int(_questions.size()));
  _swapQuestionIndex = _questionCount;
  _failedContainer->Init(
      OfferContinue(_model->GlobalConfig, {.Reason = economy::ChangeCoinBalanceData::EventVuduredContinue,
                                           .VideoPlacement = "RVVuduredContinue",
                                           .OnPaid = {this, &VuduredQuestionContainer::OnContinuePurchased},
                                           .OnWatched = {this, &VuduredQuestionContainer::OnContinueByAd},
                                           .OnGivenUp = {this, &VuduredQuestionContainer::EndWithoutWin}}));
  _card->Init({this, &VuduredQuestionContainer::OnQuestionAnswer});
  _correctCounter->Init(_questionCount, _model->TimeBasedConfig.MaxScore);
  _wrongText->SetAlpha(0);
}

void VuduredQuestionContainer::OnShown() {
  const auto getReady = [this] {
    _countdown->StartCountDown({this, &VuduredQuestionContainer::OnCountDownComplete});
    _card->DoSwipeHint();
  };
  CallAfter(0.5, getReady, TimeKind::Game);
}

void VuduredQuestionContainer::OnCountDownComplete(bool) {
  // The clock starts only after the statement has faded in, so reading time is not lost to the
  // animation.
  _card->ShowFirstQuestion(Statement(), {this, &VuduredQuestionContainer::StartTimer});
}

void VuduredQuestionContainer::StartTimer() {
  // Applies while the fee is still open, before the first statement counts. Keep below settles it,
  // so later statements pass this check.
  if (economy::EntryFee::IsOpen() && !IsEventStillActive()) return EndWithoutWin();  // which pays it back
  economy::EntryFee::Keep();
  // The card opens together with the clock, so no judgement can come in without a running time.
  _card->LetAnswer();
  _timer->StartTimer(TimeToAnswerQuestion);
}

bool VuduredQuestionContainer::CorrectAnswerIsTrue() const {
  return LowerCase(_questions.at(_currentQuestionIndex).correct) == "true";
}

void VuduredQuestionContainer::OnQuestionAnswer(bool judgedTrue) {
  // Stops first, so that the time left is fixed before OnRight turns it into points.
  _timer->StopTimer();
  const bool isRight = judgedTrue == CorrectAnswerIsTrue();
  // The index of the answer given: 0 stands for the right one, 1 for the wrong one.
  questions::GetQuestionsHelper::ReportAnswer(_questions.at(_currentQuestionIndex), isRight ? 0 : 1);
  isRight ? OnRight() : OnWrong(judgedTrue);
}

void VuduredQuestionContainer::OnTimeIsUp() {
  // Passes the opposite of the truth, so a time-out takes the same path as a wrong judgement.
  OnQuestionAnswer(!CorrectAnswerIsTrue());
  // Has to follow, because OnWrong sets its own text.
  _wrongText->Content = Localisation::Text("YOU_TIMED_OUT");
}

void VuduredQuestionContainer::OnRight() {
  PlayAlone(AudioEnum::VuduredQuestionCorrect);
  const int target = _model->TimeBasedConfig.MaxScore;
  // Reads the timer before ResetAnimated further down fills it again.
  _score += TimeBasedScore(_model->TimeBasedConfig, _timer->GetCurrentNormValue());
  _correctCounter->AnimateCorrectAnswer(++_correctQuestionCount, _score);

  // Counts right answers, not statements shown, so one replaced by a continue does not bring the
  // end closer.
  const bool wasLast = _correctQuestionCount >= _questionCount;
  // Without a target the run is won by getting all right. With one, the points decide, even before
  // the last statement: with a target of 1000, going from 960 to 1020 wins.
  const bool isWon = target < 0 ? wasLast : _score >= target;
  _model->OnScored(isWon, _score);
  // The last statement can also end the run short of the target, and so can the end of the event.
  if (isWon || wasLast || !IsEventStillActive()) {
    _card->QuestionText().SetAlpha(0);
    return isWon ? _model->OnCompleteStreak(_score, target) : EndWithoutWin();
  }
  // Moves on only after the checks for the end, so the index stays within the run.
  ++_currentQuestionIndex;
  _timer->ResetAnimated();
  _card->AnimateNewQuestion(Statement(), {this, &VuduredQuestionContainer::StartTimer});
}

void VuduredQuestionContainer::OnWrong(bool judgedTrue) {
  _model->OnScored(false, _score);
  PlayAlone(AudioEnum::VuduredQuestionWrong);
  _wrongText->Content =
      judgedTrue ? Localisation::Text("vudured_oops_its_not_true") : Localisation::Text("vudured_oops_its_not_false");
  // Brings the card back after its flight and keeps it closed while the player decides.
  _card->AnsweredWrong();
  ShowWrong(true);
  // Both have to hold for a continue to be offered; otherwise the button leads straight to the
  // end.
  if (SwapQuestionAvailable() && IsStillWorthPlaying())
    _failedContainer->Show();
  else
    ShowContinueButton({this, &VuduredQuestionContainer::EndWithoutWin});
  tracking::TrackingApi::Trackeconomy_precursor("wrong_answer", "play_vudured");
}

void VuduredQuestionContainer::ShowWrong(bool isShown) {
  // Ends the blinking from an earlier wrong answer before the indicator fades in or out.
  Tween::StopAllOf(*_wrongIndicator);
  if (isShown)
    Tween::Alpha(*_wrongIndicator, 1, 1).From(0).Delay(1.2).BackAndForth(5);
  else
    Tween::Alpha(*_wrongIndicator, 0, Fade);
  Tween::Alpha(*_wrongText, isShown ? 1 : 0, Fade);
  // The judging buttons give way while the wrong text is up and return with the next statement.
  Tween::Alpha(*_judgeButtons, isShown ? 0 : 1, Fade);
}

void VuduredQuestionContainer::ShowContinueButton(Action<> onClick) {
  _continueButton->OnClick.Add({this, [this, onClick] {
                                  _continueButton->Hide();
                                  onClick();
                                }});
  _continueButton->Show();
}

void VuduredQuestionContainer::OnContinuePurchased(int price) {
  tracking::Tracking::TrackEventContinuePurchased(EventPurchaseType::Coins, price, _currentQuestionIndex);
  // Has to come before Resume, which shows the statement at the current index.
  ReplaceStatement();
  Resume();
}

void VuduredQuestionContainer::OnContinueByAd() {
  ReplaceStatement();
  // After a video the player resumes with a tap, whereas a paid continue goes on at once.
  ShowContinueButton({this, &VuduredQuestionContainer::Resume});
  tracking::Tracking::TrackEventContinuePurchased(EventPurchaseType::RV, 1, _currentQuestionIndex);
}

void VuduredQuestionContainer::ReplaceStatement() {
  _failedContainer->Hide();
  // The index stays and its statement changes: in a run of 10, a first miss at 3 puts statement 10
  // there and the next miss takes 11.
  _questions.at(_currentQuestionIndex) = _questions.at(_swapQuestionIndex++);
}

void VuduredQuestionContainer::Resume() {
  ShowWrong(false);
  _timer->ResetAnimated();
  // The new statement gets the full time, as StartTimer runs again once it can be read.
  _card->AnimateNewQuestionAfterBeingWrong(Statement(), {this, &VuduredQuestionContainer::StartTimer});
}

// Hands over the points so far, whether the player gave up, the event ended or the target was
// missed.
void VuduredQuestionContainer::EndWithoutWin() { _model->OnDeclinedContinue(_score); }

const Register<VuduredQuestionContainer> registered;

}  // namespace vexmo::events
