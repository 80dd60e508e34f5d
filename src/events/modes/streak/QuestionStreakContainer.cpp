#include "events/modes/streak/QuestionStreakContainer.h"

#include "economy/currency/CurrencyManager.h"
#include "engine/core/Log.h"
#include "events/energy/EnergySystem.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/modes/RunRules.h"
#include "events/modes/streak/CompleteStreakPopup.h"
#include "services/audio/GameSounds.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

using questions::AnswerIndex;
using questions::CardStack;
using services::GameSounds;
using tracking::EventPurchaseType;

namespace {

const RegisterComponent<QuestionStreakContainer> registered("QuestionStreakContainer");

constexpr float SecondsToAnswer = 20;
constexpr float TimerFade = 0.7f;
constexpr float ButtonDrop = 300;
constexpr double ButtonMove = 0.4;
constexpr const char* ContinueReason = economy::ChangeCoinBalanceData::EventQuestionStreakContinue;

void Note(const std::string& step) { tracking::CrashReportModule::Log("QuestionStreakContainer." + step); }

}  // namespace

void QuestionStreakContainer::Awake() {
  _timerController->OnTimeIsUp.Add({this, &QuestionStreakContainer::OnTimeIsUp});
  _backButton->OnClick.Add({this, &QuestionStreakContainer::OnBackButtonClicked});
  _continueShownY = _continueButton->Transform().AnchoredPosition.y;
  _continueButton->Transform().AnchoredPosition.y -= ButtonDrop;
}

void QuestionStreakContainer::StartQuestionFlow(std::shared_ptr<QuestionStreakViewModel> model, std::string name,
                                                SpriteRef icon) {
  _model = std::move(model);
  _categoryName = std::move(name);
  _categoryIcon = std::move(icon);
  Init("", 0, _model->Questions, _model->CategoryModels, true);
  _questionCount = std::min(_model->LevelConfig.QuestionParams.MaxQuestions->front(), int(_questions.size()));
  _swapQuestionIndex = _questionCount;
  _offer.Chance = _model->GlobalConfig.ChanceToGetContinuePopup;
  _offer.Cap = _model->GlobalConfig.ContinuePopupViewCap;
  _streakDisplayer->Init(_questionCount, *_model);

  Note(fmt::format("StartQuestionFlow, QI = {}", _currentQuestionIndex));
  _timerController->SetActive(false);
  ShowCategoryOf(0);
  ShowCategoryCard();
  ShowContinueButton({this, [this] {
                        if (!std::exchange(_lockContinueButton, true)) ShowNextQuestion();
                      }});
}

void QuestionStreakContainer::ShowCategoryOf(int questionIndex) {
  const auto& category = CardStack::CategoryOrFirst(_categoriesData, _questions.at(questionIndex),
                                                    "[QS] Can't find category in _categoriesData");
  _card->Front().SetContent(category);
  OnNewQuestion(category.id);
}

void QuestionStreakContainer::ShowNextQuestion() {
  const auto deal = [this] {
    ShowCategoryOf(_currentQuestionIndex);
    HideContinueButton();
    AnimateShowAnswers(AnswerIndex::Count);
    SetAnswerUIInteraction(false);
  };
  const auto open = [this] {
    _answersAnimating = _lockContinueButton = false;
    SetAnswerUIInteraction(true);
    StartQuestionTimer();
  };
  ShowNextQuestionWithFlip({this, deal}, {this, open});
}

void QuestionStreakContainer::OnQuestionWillShow(int) {
  _answersAnimating = true;
  _timerController->SetActive(true, true, TimerFade);
  _timerController->ResetUI();
}

void QuestionStreakContainer::OnSetAnswerLayout() {
  Note(fmt::format("OnSetAnswerLayout, QI = {}", _currentQuestionIndex));
  _answers->SetQuestion(CurrentQuestion(), AnswerClick());
}

void QuestionStreakContainer::StartQuestionTimer() {
  GameSounds::PlayQuestionTimerCountdown();
  _timerController->StartTimer(SecondsToAnswer);
}

void QuestionStreakContainer::OnAnswerButtonClick(int answerIndex) {
  if (!_answersAnimating) QuestionContainerBase::OnAnswerButtonClick(answerIndex);
}

void QuestionStreakContainer::OnAnswerSelected(int answerIndex, int questionIndex, Action<>) {
  Note(fmt::format("OnAnswerSelected, QI = {}", questionIndex));
  _timerController->SetActive(false, true, TimerFade);
  answerIndex == AnswerIndex::Correct ? OnCorrectAnswer() : OnWrongAnswer();
}

void QuestionStreakContainer::OnCorrectAnswer() {
  if (_correctAnswers != _currentQuestionIndex) {
    Log::Error(
        "QuestionStreakContainer.OnCorrectAnswer: _correctAnswers ({}) != _currentQuestionIndex({}). "
        "Applying correction.",
        _correctAnswers, _currentQuestionIndex);
    _currentQuestionIndex = _correctAnswers;
  }
  ++_correctAnswers;
  if (const auto& scoring = _model->TimeBasedConfig)
    _timeBasedScore += TimeBasedScore(*scoring, _timerController->GetCurrentNormValue());
  Note(fmt::format("OnCorrectAnswer: {}, QI = {}", _correctAnswers, _currentQuestionIndex));
  _streakDisplayer->MarkQuestion(true, _currentQuestionIndex, _correctAnswers, Score());
  IsEventStillActive() ? ShowContinueButton({this, &QuestionStreakContainer::GoOn}) : SetEndedButtonState();
}

void QuestionStreakContainer::GoOn() {
  if (std::exchange(_lockContinueButton, true)) return;
  const auto& scoring = _model->TimeBasedConfig;
  const bool hasReachedTarget = scoring && scoring->MaxScore > 0 && _timeBasedScore >= scoring->MaxScore;
  if (hasReachedTarget || _correctAnswers >= _questionCount) return ShowCompletePopup();
  AnimateHideQuestion(true, {this, &QuestionStreakContainer::ShowNextQuestion});
}

void QuestionStreakContainer::ShowCompletePopup() {
  const auto popup = std::make_shared<CompleteStreakModel>();
  popup->ContinueCallback = {this, &QuestionStreakContainer::EndRun};
  popup->Icon = _model->MultipleCategories ? _model->AlternativeSprite : _categoryIcon;
  popup->CategoryName = _categoryName;
  popup->Score = Score();
  popup->MaxScore = _model->TimeBasedConfig ? _model->TimeBasedConfig->MaxScore : _questionCount;
  HideContinueButton();
  ui::UISystem::Instance()->ShowPopup<CompleteStreakPopup>(popup);
}

void QuestionStreakContainer::OnWrongAnswer() {
  Note(fmt::format("OnWrongAnswer: {}, QI = {}", _correctAnswers, _currentQuestionIndex));
  _answeredWrong = true;
  _streakDisplayer->MarkQuestion(false, _currentQuestionIndex, _correctAnswers, Score());
  const std::optional<int> price = ContinuePrice();
  if (!price || !SwapQuestionAvailable() || !IsEventStillActive()) return SetEndedButtonState();

  tracking::TrackingApi::Trackeconomy_precursor("wrong_answer", "play_questionsterak");
  _backButton->Show();
  ShowContinueButton({this, &QuestionStreakContainer::PurchaseContinue});
  _continueButtonValue->Content = std::to_string(*price);
  _continueCost->SetActive(true);
}

void QuestionStreakContainer::SetEndedButtonState() {
  _backButton->Show();
  ShowContinueButton({this, &QuestionStreakContainer::OnBackButtonClicked});
  _continueButton->SetInteractable(false);
}

std::optional<int> QuestionStreakContainer::ContinuePrice() const {
  return StaggeredPrice(_model->GlobalConfig.ContinueCost, _continuesPurchased);
}

void QuestionStreakContainer::PurchaseContinue() {
  const int price = ContinuePrice().value();
  if (_lockContinueButton || !PurchaseEntryManager::SpendCoins(price, ContinueReason).Result) return;
  OnContinueByPurchase();
  tracking::Tracking::TrackEventContinuePurchased(EventPurchaseType::Coins, price, _currentQuestionIndex + 1);
}

void QuestionStreakContainer::OnContinueByPurchase() {
  ++_continuesPurchased;
  StartRoutine(OnContinue());
}

void QuestionStreakContainer::OnBackButtonClicked() {
  if (!std::exchange(_backButtonUsable, false)) return;
  const bool canContinue = SwapQuestionAvailable() && !_lockContinueButton;
  if (canContinue && _offer.TryShow("RVStreakContinue", {this, &QuestionStreakContainer::OnContinueByAd},
                                    {this, &QuestionStreakContainer::EndRun}))
    HideContinueButton();
  else
    EndRun();
}

void QuestionStreakContainer::OnContinueByAd() {
  _backButtonUsable = true;
  ShowContinueButton({this, &QuestionStreakContainer::OnSafeContinue});
  tracking::Tracking::TrackEventContinuePurchased(EventPurchaseType::RV, 1, _currentQuestionIndex + 1);
  ContinueOffer::TrackWatched(ContinueReason);
}

void QuestionStreakContainer::OnSafeContinue() {
  if (!_lockContinueButton) StartRoutine(OnContinue());
}

// The failed question goes into the buffer, and its place is played again.
Routine QuestionStreakContainer::OnContinue() {
  _lockContinueButton = true;
  const int swapIndex = _swapQuestionIndex < std::ssize(_questions) ? _swapQuestionIndex : _questionCount;
  _swapQuestionIndex = swapIndex + 1;
  Note(fmt::format("Swapping QI = {} with SI {}", _currentQuestionIndex, swapIndex));
  std::swap(_questions.at(_currentQuestionIndex), _questions.at(swapIndex));

  // While the picture is awaited the player can still leave.
  if (CurrentQuestion().IsImageQuestion() && !_card->Downloads().HasTextureForQuestion(swapIndex)) {
    HideContinueButton();
    SetLoadingTextureUIEnabled(true, CardStack::GetStatusText(questions::TextureDownloadData::Status::Loading));
    co_await _card->Downloads().WaitForDownloadToComplete(swapIndex);
    SetLoadingTextureUIEnabled(false);
  }
  PrepareForNextQuestion(swapIndex);
  AnimateHideQuestion(true, {this, &QuestionStreakContainer::ShowNextQuestion});
}

void QuestionStreakContainer::PrepareForNextQuestion(int swapIndex) {
  Note(fmt::format("Swapping Image QI = {} with SI {}", _currentQuestionIndex, swapIndex));
  _card->Downloads().SwapImageData(_currentQuestionIndex, swapIndex);
  _streakDisplayer->UnmarkQuestion(_currentQuestionIndex--);
  _answeredWrong = false;
  _backButton->Object().SetActive(false);
}

void QuestionStreakContainer::EndRun() {
  if (std::exchange(_hasEnded, true)) return;
  _lockContinueButton = true;
  StopRoutines();
  _model->OnRegisterResult(true, Score());
}

void QuestionStreakContainer::CardButtonClick() {
  if (!_answeredWrong) _continueButton->Click();
}

void QuestionStreakContainer::ShowContinueButton(Action<> onClick) {
  GameSounds::PlayQuestionContinueButtonAnimateIn();
  _continueCost->SetActive(false);
  _continueButton->Object().SetActive(true);
  _continueButton->SetInteractable(true);
  _continueButton->OnClick.Clear();
  _continueButton->OnClick.Add(std::move(onClick));
  _continueMove.Stop();
  _continueMove =
      Tween::AnchoredPosition(_continueButton->Object(), OnlyY(_continueShownY), ButtonMove).Ease(Ease::OutQuart);
}

void QuestionStreakContainer::HideContinueButton(Action<> onComplete) {
  const auto hide = [this, onComplete] {
    _continueButton->Object().SetActive(false);
    onComplete();
  };
  GameSounds::PlayQuestionContinueButtonAnimateOut();
  _continueButton->OnClick.Clear();
  _continueMove.Stop();
  _continueMove = Tween::AnchoredPosition(_continueButton->Object(), OnlyY(_continueShownY - ButtonDrop), ButtonMove)
                      .Ease(Ease::InQuart)
                      .OnComplete({this, hide});
}

}  // namespace vexmo::events
