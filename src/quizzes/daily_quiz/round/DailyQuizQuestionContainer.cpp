#include "quizzes/daily_quiz/round/DailyQuizQuestionContainer.h"

#include "ads/PlacementName.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/shop/ShopPopupToggledMessage.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "quizzes/daily_quiz/round/DailyQuizContinueAdPopup.h"
#include "services/audio/GameSounds.h"
#include "services/bus/Broadcaster.h"
#include "solo/widgets/Purchases.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "ui/system/UISystem.h"

namespace vexmo::quizzes {

using questions::AnswerIndex;
using services::GameSounds;
using tracking::Tracking;
using tracking::TrackingApiHelper;

namespace {

const RegisterComponent<DailyQuizQuestionContainer> registered("DailyQuizQuestionContainer");

constexpr const char* ContinueReason = economy::ChangeCoinBalanceData::ReasonDailyQuizContinue;

DailyQuizService& Service() { return DailyQuizService::Instance(); }

}  // namespace

void DailyQuizQuestionContainer::Awake() {
  QuestionContainerBase::Awake();
  services::Broadcaster::Subscribe<economy::ShopPopupToggledMessage>().Do(
      {this, &DailyQuizQuestionContainer::OnShopToggled});
}

void DailyQuizQuestionContainer::OnDestroy() {
  // Walking out of a tier ends the run.
  if (_onRoundCompleted && !_lastQuestionCorrect && backend::Vantor::HasInstance() && Service().WarmedUp())
    Service().SetIsOnARun(false, true);
  QuestionContainerBase::OnDestroy();
}

void DailyQuizQuestionContainer::OnShopToggled(const economy::ShopPopupToggledMessage& message) {
  _isShopOpen = message.isShopPopupOpen;
  if (_timer->IsRunning()) _timer->Pause(_isShopOpen);
}

void DailyQuizQuestionContainer::Play(std::shared_ptr<DailyQuizGameData> data,
                                      Action<const DailyQuizRoundResult&> onRoundCompleted) {
  _data = std::move(data);
  _onRoundCompleted = std::move(onRoundCompleted);
  _result = {};
  _lastQuestionCorrect = false;

  questions::CategoryList categories(_data->CategoryData.begin(), _data->CategoryData.end());
  for (auto& category : categories) std::ranges::replace(category.name, '\n', ' ');
  Init("1", 1, _data->Questions.value(), std::move(categories), true);
  _questionCount = _nextSpare = std::min(_data->TierConfig.questionCount, int(_questions.size()));

  ShowTimer(false, false);
  _coins->Init(services::CurrencyType::Coins, Object().GetComponentInParents<ui::UIViewController>(), true,
               [](services::CurrencyType) { solo::OpenCoinShop(); });
  _stars->Init(_data->CurrentTierNumber, false);
  _failedContainer->Init(MakeFailedOffer());
  OnShown();
}

void DailyQuizQuestionContainer::OnShown() {
  _failedContainer->Object().SetActive(false);
  _counter->Init(_questionCount);
  _counter->FadeIn(0.5f);
  _card->Front().SetContent(questions::CardStack::CategoryOrFirst(_categoriesData, _questions.front(),
                                                                  "Using fallback category in DailyQuiz"));
  ShowCategoryCard({this, [this] { ShowContinueButton({this, &DailyQuizQuestionContainer::NextQuestion}); }});
}

int DailyQuizQuestionContainer::Alternatives() const {
  return AnswerIndex::Count - _data->TierConfig.GetAmountOfAnswersToHide(_currentQuestionIndex);
}

bool DailyQuizQuestionContainer::HasEventEnded() const { return Service().HasEnded(_data->InstanceId); }

void DailyQuizQuestionContainer::NextQuestion() {
  _isAnswered = false;
  const auto dealAnswers = [this] {
    AnimateShowAnswers(Alternatives(), {this, [this] { OnAnswersShown(_currentQuestionIndex); }});
    SetAnswerUIInteraction(false);
  };
  ShowNextQuestionWithFlip({this, dealAnswers}, {this, [this] { SetAnswerUIInteraction(true); }});
  Tracking::TrackGuiInteractionAutoView(_continueButton->Name());
}

void DailyQuizQuestionContainer::OnAnswersShown(int) {
  SetLoadingTextureUIEnabled(false);
  if (!_isAnswered) StartQuestionTimer();
}

void DailyQuizQuestionContainer::OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) {
  _isAnswered = true;
  _lastQuestionCorrect = answerIndex == AnswerIndex::Correct;
  if (const auto* tapped = GetAnswerButtonByAnswerIndex(answerIndex))
    Tracking::TrackGuiInteractionAutoView(tapped->Name(), _lastQuestionCorrect ? "Correct" : "Wrong");
  else
    GameSounds::PlayQuestionAnswerWrong();
  _lastQuestionCorrect ? _counter->AddCorrectAnswer()
                       : tracking::TrackingApi::Trackeconomy_precursor("wrong_answer", "play_dailyquiz");

  const auto offerToGoOn = [this](const Action<>& next) {
    ShowContinueButton({this, [this, next] { AnimateHideQuestion(true, next); }});
  };
  if (HasEventEnded()) {
    offerToGoOn({this, [this, questionIndex] { CompleteRound(false, questionIndex + 1); }});
  } else if (_lastQuestionCorrect) {
    offerToGoOn({this, [this, onConfirmed] {
                   onConfirmed();
                   GoOnAfterCorrectAnswer();
                 }});
  } else {
    Service().SetIsOnARun(false, false);
    _failedContainer->Show();
  }
}

void DailyQuizQuestionContainer::GoOnAfterCorrectAnswer() {
  if (!IsLastQuestion()) return NextQuestion();
  Service().SetIsOnARun(true, false);
  CompleteRound(true, _questionCount);
}

solo::QuestionFailedOffer DailyQuizQuestionContainer::MakeFailedOffer() {
  const DailyQuizConfig config = Service().Config() ? *Service().Config() : DailyQuizConfig();
  const auto isWorthIt = [this] {
    if (!HasEventEnded()) return true;
    GiveUp();
    return false;
  };
  return {.booster = {_data->TierConfig.freeContinues,
                      config.continueCost,
                      ContinueReason,
                      TrackingApiHelper::FreeContinue,
                      {this, isWorthIt}},
          .chanceOfVideo = config.ChanceToGetContinuePopup,
          .videoOfferCap = config.ContinuePopupViewCap,
          .onContinue = {this, &DailyQuizQuestionContainer::OnBoosterUsed},
          .onGiveUp = {this, [this](bool) { GiveUp(); }},
          .offerVideo = {this, &DailyQuizQuestionContainer::OfferVideo}};
}

void DailyQuizQuestionContainer::OnBoosterUsed(int price, int) {
  ++_result.paidContinues;
  Tracking::TrackDailyQuizContinuePressed(_data->CurrentTierNumber, CurrentQuestion().questionCategoryId, price,
                                          _currentQuestionIndex, Service().GetCurrentWinStreak(_data->InstanceId));
  Continue();
}

void DailyQuizQuestionContainer::OfferVideo() {
  if (HasEventEnded() || !solo::IsVideoOffered(ads::PlacementName::RewardedVideoDailyQuizContinue)) return GiveUp();
  const auto model = std::make_shared<DailyQuizContinueAdPopupModel>();
  model->PlacementName = ads::PlacementName::RewardedVideoDailyQuizContinue;
  model->QuestionCount = _questionCount;
  model->QuestionsAnswered = _currentQuestionIndex;
  model->OnDeclined = {this, &DailyQuizQuestionContainer::GiveUp};
  model->OnWatched = {this, [this] {
                        solo::TrackUnpaidUse(TrackingApiHelper::RvContinue, ContinueReason);
                        ++_result.rewardedVideoContinues;
                        Continue();
                      }};
  ui::UISystem::Instance()->ShowPopup(_videoPopup, model);
}

// A question and its picture change places together. Once the spares are used up, failed questions come back.
void DailyQuizQuestionContainer::Continue() {
  _failedContainer->Hide();
  const int spare = std::min(_nextSpare++, int(_questions.size()) - 1);
  if (spare >= _questionCount) {
    std::swap(_questions[_currentQuestionIndex], _questions[spare]);
    _card->Downloads().SwapImageData(_currentQuestionIndex, spare);
  }
  --_currentQuestionIndex;
  AnimateHideQuestion(true, {this, &DailyQuizQuestionContainer::NextQuestion});
}

void DailyQuizQuestionContainer::GiveUp() { CompleteRound(false, _currentQuestionIndex); }

void DailyQuizQuestionContainer::CompleteRound(bool success, int score) {
  _result.success = success;
  _result.score = score;
  std::exchange(_onRoundCompleted, {})(_result);
}

void DailyQuizQuestionContainer::ShowContinueButton(Action<> onClick) {
  GameSounds::PlayQuestionContinueButtonAnimateIn();
  _continueButton->OnClick.Clear();
  _continueButton->OnClick.Add({this, [this, onClick] {
                                  GameSounds::PlayQuestionContinueButtonAnimateOut();
                                  _continueButton->Hide();
                                  onClick();
                                }});
  _continueButton->Show();
}

void DailyQuizQuestionContainer::ShowTimer(bool show, bool animated) {
  _timer->SetActive(show, animated, show ? 0.7f : 0.5f, show ? 0.25f : 0);
  if (show) _timer->ResetUI();
}

void DailyQuizQuestionContainer::StartQuestionTimer() {
  GameSounds::PlayQuestionTimerCountdown();
  _timer->StartTimer(GetTimerDuration());
  _timer->Pause(_isShopOpen);
}

}  // namespace vexmo::quizzes
