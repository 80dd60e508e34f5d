#include "events/modes/vudured/VuduredQuestionContainer.h"

#include "economy/currency/CurrencyManager.h"
#include "economy/rewards/EntryFee.h"
#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "events/energy/EnergySystem.h"
#include "events/modes/RunRules.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "services/audio/AudioManager.h"
#include "services/texts/Localisation.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::events {

using services::AudioEnum;
using services::Localisation;
using tracking::EventPurchaseType;

namespace {

constexpr float TimeToAnswerQuestion = 20;
constexpr int ContinuePopupViewCap = 3;
constexpr double Fade = 0.4;
constexpr const char* ContinueReason = economy::ChangeCoinBalanceData::EventVuduredContinue;

void PlayAlone(AudioEnum sound) {
  if (auto* audio = services::AudioManager::Instance()) {
    audio->StopAllAudio();
    audio->PlayAudio(sound);
  }
}

}  // namespace

void VuduredQuestionContainer::Awake() {
  _tryAgain->Init({this, &VuduredQuestionContainer::BackButtonClicked});
  _timer->OnTimeIsUp.Add({this, &VuduredQuestionContainer::OnTimeIsUp});
}

void VuduredQuestionContainer::Init(std::shared_ptr<VuduredViewModel> model) {
  _model = std::move(model);
  _questions = _model->Questions;
  _questionCount = std::min(_model->LevelConfig.QuestionParams.MaxQuestions->front(), int(_questions.size()));
  _swapQuestionIndex = _questionCount;
  _offer.Chance = _model->GlobalConfig.ChanceToGetContinuePopup;
  _offer.Cap = ContinuePopupViewCap;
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
  _card->SetFirstQuestion(Statement());
  _firstFade = Tween::Alpha(_card->QuestionText(), 1, 0.5).OnComplete({this, &VuduredQuestionContainer::StartTimer});
}

// The statement stands there.
void VuduredQuestionContainer::StartTimer() {
  economy::EntryFee::Keep();
  _timer->StartTimer(TimeToAnswerQuestion);
}

bool VuduredQuestionContainer::CorrectAnswerIsTrue() const {
  return LowerCase(_questions.at(_currentQuestionIndex).correct) == "true";
}

void VuduredQuestionContainer::OnQuestionAnswer(bool judgedTrue) {
  if (_firstFade.IsRunning()) _firstFade.Complete();  // or it would start the timer after the judgement
  _timer->StopTimer();
  const bool isRight = judgedTrue == CorrectAnswerIsTrue();
  questions::GetQuestionsHelper::ReportAnswer(_questions.at(_currentQuestionIndex), isRight ? 0 : 1);
  isRight ? OnRight() : OnWrong(judgedTrue);
}

void VuduredQuestionContainer::OnTimeIsUp() {
  OnQuestionAnswer(!CorrectAnswerIsTrue());
  _wrongText->Content = Localisation::Text("YOU_TIMED_OUT");
}

void VuduredQuestionContainer::OnRight() {
  PlayAlone(AudioEnum::VuduredQuestionCorrect);
  const int target = _model->TimeBasedConfig.MaxScore;
  _score += TimeBasedScore(_model->TimeBasedConfig, _timer->GetCurrentNormValue());
  _correctCounter->AnimateCorrectAnswer(++_correctQuestionCount, _score);

  const bool wasLast = _correctQuestionCount >= _questionCount;
  const bool isWon = target < 0 ? wasLast : _score >= target;
  if (isWon || wasLast || !IsEventStillActive()) {
    _model->OnDecided(isWon, _score);
    _card->QuestionText().SetAlpha(0);
    return isWon ? _model->OnCompleteStreak(_score, target) : EndWithoutWin();
  }
  ++_currentQuestionIndex;
  _timer->ResetAnimated();
  _card->AnimateNewQuestion(Statement(), {this, &VuduredQuestionContainer::StartTimer});
}

void VuduredQuestionContainer::OnWrong(bool judgedTrue) {
  _model->OnDecided(false, _score);
  PlayAlone(AudioEnum::VuduredQuestionWrong);
  _wrongText->Content =
      judgedTrue ? Localisation::Text("vudured_oops_its_not_true") : Localisation::Text("vudured_oops_its_not_false");
  _card->AnsweredWrong();
  ShowWrong(true);
  if (const auto price = ContinuePrice(); price && SwapQuestionAvailable() && IsStillWorthPlaying())
    _tryAgain->Show(OfferContinue(*price, ContinueReason, {this, [this, price = *price] { PurchaseContinue(price); }}));
  else
    ShowContinueButton({this, &VuduredQuestionContainer::BackButtonClicked});
  tracking::TrackingApi::Trackeconomy_precursor("wrong_answer", "play_vudured");
}

void VuduredQuestionContainer::ShowWrong(bool isShown) {
  Tween::StopAllOf(*_wrongIndicator);
  if (isShown)
    Tween::Alpha(*_wrongIndicator, 1, 1).From(0).Delay(1.2).BackAndForth(5);
  else
    Tween::Alpha(*_wrongIndicator, 0, Fade);
  Tween::Alpha(*_wrongText, isShown ? 1 : 0, Fade);
  Tween::Alpha(*_judgeButtons, isShown ? 0 : 1, Fade);
}

void VuduredQuestionContainer::ShowContinueButton(Action<> onClick) {
  _continueButton->OnClick.Add({this, [this, onClick] {
                                  _continueButton->Hide();
                                  onClick();
                                }});
  _continueButton->Show();
}

std::optional<int> VuduredQuestionContainer::ContinuePrice() const {
  return StaggeredPrice(_model->GlobalConfig.ContinueCost, _continuesPurchased);
}

void VuduredQuestionContainer::PurchaseContinue(int price) {
  tracking::Tracking::TrackEventContinuePurchased(EventPurchaseType::Coins, price, _currentQuestionIndex);
  OnContinuePurchased();
}

void VuduredQuestionContainer::OnContinuePurchased() {
  ++_continuesPurchased;
  _tryAgain->Hide();
  ReplaceStatement();
  Resume();
}

void VuduredQuestionContainer::BackButtonClicked() {
  _tryAgain->Hide();
  Tween::StopAllOf(*_wrongIndicator);
  const bool isOffered =
      SwapQuestionAvailable() && _offer.TryShow("RVVuduredContinue", {this, &VuduredQuestionContainer::OnContinueByAd},
                                                {this, &VuduredQuestionContainer::EndWithoutWin});
  if (!isOffered) EndWithoutWin();
}

void VuduredQuestionContainer::OnContinueByAd() {
  ReplaceStatement();
  ShowContinueButton({this, &VuduredQuestionContainer::Resume});
  tracking::Tracking::TrackEventContinuePurchased(EventPurchaseType::RV, 1, _currentQuestionIndex);
  ContinueOffer::TrackWatched(ContinueReason);
}

void VuduredQuestionContainer::ReplaceStatement() {
  _questions.at(_currentQuestionIndex) = _questions.at(_swapQuestionIndex++);
}

void VuduredQuestionContainer::Resume() {
  ShowWrong(false);
  _timer->ResetAnimated();
  _card->AnimateNewQuestionAfterBeingWrong(Statement(), {this, &VuduredQuestionContainer::StartTimer});
}

void VuduredQuestionContainer::EndWithoutWin() { _model->OnDeclinedContinue(_score); }

const Register<VuduredQuestionContainer> registered;

}  // namespace vexmo::events
