/*
 * Plays the questions of one round on a card, from the category to the last answer. InitRound
 * stores the data and OnShown picks the start: the category, or an answer still waiting for a
 * decision about another try. Each question then flips in, takes an answer and is put away on a
 * tap, which brings the next. Where another try is possible, a wrong answer stops this flow until
 * OnPayToRetry or ContinueToNextQuestion is called. The screen reader is paused while a question
 * comes in.
 */
#include "duel/question/QuestionContainerClassic.h"

#include "economy/GameBalanceConfig.h"
#include "engine/data/Preferences.h"
#include "platform/ScreenReader.h"
#include "services/audio/GameSounds.h"
#include "services/language/FlagsSource.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::duel {

using platform::ScreenReader;
using questions::AnswerIndex;
using services::GameSounds;

namespace {

constexpr float ScreenReaderSeconds = 30;

// The count outlives the session. Three right answers store 3; the fourth makes 4, is tracked and
// stores 0, so the next report needs four more. A wrong answer stores 0.
void CountAnswersInARow(bool isCorrect) {
  constexpr const char* key = "CorrectClassicAnswersInARow";
  constexpr int worthTelling = 4;
  const int count = isCorrect ? Preferences::GetInt(key) + 1 : 0;
  if (count >= worthTelling) tracking::TrackingApi::Trackmagic("correct_questions_in_a_row", std::to_string(count));
  Preferences::SetInt(key, count >= worthTelling ? 0 : count);
}

}  // namespace

void QuestionContainerClassic::InitRound(std::shared_ptr<const QuestionViewModel> model, const std::string& roomId,
                                         int roundIndex, std::shared_ptr<questions::TextureDownloadData> categoryImage,
                                         std::optional<PendingPayToRetryData> pending) {
  // Stored first, because the arguments of Init are read from it.
  _viewModel = std::move(model);
  Init(roomId, roundIndex, _viewModel->Questions, {_viewModel->Category}, false, _viewModel->QuestionRoundIndex);
  _categoryImageTextureDownload = std::move(categoryImage);
  _pendingPayToRetry = std::move(pending);

  // From here on, whatever an earlier round left visible is put away.
  _card->Front().Hide();
  _card->SetLoadingText(false, "");
  ShowTimer(false, false);
  _continueButton->Object().SetActive(false);
  _questionRating->Object().SetActive(false);
}

void QuestionContainerClassic::OnShown() {
  if (_pendingPayToRetry) {
    // Restored in both cases, so that the price of a further try goes on from the attempts already
    // made. A paid try then starts like a fresh round, from the category.
    _attemptsOnThisQuestion = _pendingPayToRetry->AttemptsOnQuestion;
    if (!_pendingPayToRetry->IsPaid) return ShowPendingAnswer();
  }
  StartRoutine(ShowCategory());
}

void QuestionContainerClassic::OnDisable() {
  QuestionContainerBase::OnDisable();
  // The delayed resume may not have come yet, and the reader would stay paused after the view is
  // gone.
  ResumeScreenReader();
}

Routine QuestionContainerClassic::ShowCategory() {
  // No download at all counts as loaded, so the card comes without waiting.
  const auto isLoading = [this] {
    return _categoryImageTextureDownload &&
           _categoryImageTextureDownload->DownloadStatus != questions::TextureDownloadData::Status::Completed;
  };
  if (isLoading()) {
    _card->CategoryImageDownloadingText().SetActive(true);
    // Reported only when there is a wait, and always taken back below, so the two calls stay
    // paired.
    OnWaitingForPicture(true);
    while (isLoading()) co_await NextFrame();
    OnWaitingForPicture(false);
  }
  _card->CategoryImageDownloadingText().SetActive(false);
  _card->Front().SetContent(_viewModel->Category, _categoryImageTextureDownload.get());
  ShowCategoryCard();
  // The first question waits for this tap, so its time doesn't run while the category is read.
  ShowContinueButton({this, &QuestionContainerClassic::NextQuestion});
}

// Brings the question back with its answer already chosen. The buttons stay off, since the choice
// was made before.
void QuestionContainerClassic::ShowPendingAnswer() {
  _card->Front().SetContent(_viewModel->Category, _categoryImageTextureDownload.get());
  // Without an offer, which the screen reader ends, it counts as given now.
  const auto show = [this, answer = _pendingPayToRetry->Answer.index] {
    // With another try on offer the answer is only marked; otherwise it goes through the same path
    // as a tap.
    MayRetry(answer) ? ShowCorrectAnswerAlternative(answer) : OnAnswerButtonClick(answer);
  };
  const auto showAnswers = [this, show] {
    DisableAllButtons();
    AnimateShowAnswers(AnswerIndex::Count, {this, show});
  };
  ShowNextQuestionWithFlip({this, showAnswers}, {});
}

// ---- a question

void QuestionContainerClassic::NextQuestion() {
  // Keeps the reader quiet while the card flips and the answers appear. The flag notes that a
  // resume is owed.
  ScreenReader::Get().Pause();
  _hasPausedScreenReader = true;
  SetAnswerUIInteraction(false);

  const auto shown = [this] {
    OnAnswersShown(_currentQuestionIndex);
    // The reader resumes a little after the answers are in place, and then starts from the top.
    CallAfter(0.2, [this] { ResumeScreenReader(); });
  };
  ShowNextQuestionWithFlip({this,
                            [this, shown] {
                              AnimateShowAnswers(AnswerIndex::Count, {this, shown});
                            }},
                           {this, [this] { SetAnswerUIInteraction(true); }});
  tracking::Tracking::TrackGuiInteractionAutoView(_continueButton->Name());
}

void QuestionContainerClassic::ResumeScreenReader() {
  // The delayed call and OnDisable may both come here; the exchange lets just the first one
  // resume.
  if (!std::exchange(_hasPausedScreenReader, false)) return;
  ScreenReader::Get().Resume();
  ScreenReader::Get().FocusTop();
}

void QuestionContainerClassic::SetLoadingTextureUIEnabled(bool enable, const std::string& text) {
  QuestionContainerBase::SetLoadingTextureUIEnabled(enable, text);
  // Passes the wait on to the owner of the view as well.
  OnWaitingForPicture(enable);
}

void QuestionContainerClassic::OnSetAnswerLayout() {
  // Kept for OnShowOpponentAnswers, which marks this choice once the player has answered.
  const auto opponentChoice = _opponentAnswerIndex[0] = _viewModel->GetOpponentChoice(_currentQuestionIndex);
  const auto& statistics = CurrentQuestion().questionStatistics;
  // Shares need both a special quiz and statistics for this question; otherwise the buttons get
  // text alone.
  const bool hasShares = _viewModel->Type == GameBehaviourType::ClassicSpecial && statistics;

  size_t place = 0;
  for (const std::string& text : _viewModel->GetRandomAnswerAlternatives(_currentQuestionIndex)) {
    // The index comes from the text, not from the place, so the order on screen doesn't decide
    // which answer is right.
    const int answerIndex = _viewModel->GetAnswerIndex(text, _currentQuestionIndex);
    // More answers than buttons make at() throw rather than write past the end.
    auto& button = *_answers->Buttons().at(place++);
    if (hasShares)
      button.Init(answerIndex, text, AnswerClick(), statistics->GetPercentageByAnswerIndex(answerIndex),
                  answerIndex == opponentChoice ? services::FlagsSource::Instance().GetFlag() : nullptr);
    else
      button.Init(answerIndex, text, AnswerClick());
    button.SetAsDefault();
  }
}

// ---- its answer

bool QuestionContainerClassic::MayRetry(int answerIndex) const {
  // A right answer never leads to another try, whatever the config says.
  return answerIndex != AnswerIndex::Correct &&
         economy::GameBalanceConfig::Get().PayToRetryData.GetEnabledByGameBehaviourType(_viewModel->Type);
}

void QuestionContainerClassic::ShowCorrectAnswerAlternative(int selectedAnswerIndex) {
  // The full result would give the right answer away, so with another try possible only the chosen
  // button turns wrong.
  if (!MayRetry(selectedAnswerIndex)) return _answers->ShowResult(selectedAnswerIndex);
  if (auto* chosen = GetAnswerButtonByAnswerIndex(selectedAnswerIndex)) {
    chosen->SetAsWrong();
    GameSounds::PlayQuestionAnswerWrong();
  }
}

void QuestionContainerClassic::OnShowOpponentAnswers(int selectedAnswerIndex) {
  const auto choice = _opponentAnswerIndex[0];
  // The opponent's mark shows whether that choice was right, which would help with another try.
  if (!choice || MayRetry(selectedAnswerIndex)) return;
  if (auto* button = GetAnswerButtonByAnswerIndex(*choice))
    button->MarkUserAnswer(_viewModel->OpponentCosmeticsData, *choice == AnswerIndex::Correct, 0.4f);
}

void QuestionContainerClassic::OnAnswerSelected(int answerIndex, int, Action<> onConfirmed) {
  // No continue button yet: the player must first take or refuse the offer.
  if (MayRetry(answerIndex)) return;

  const bool isCorrect = answerIndex == AnswerIndex::Correct;
  // No button matches when none was chosen. That plays the wrong sound but leaves the count of
  // right answers in a row as it is.
  if (const auto* chosen = GetAnswerButtonByAnswerIndex(answerIndex)) {
    tracking::Tracking::TrackGuiInteractionAutoView(chosen->Name(), isCorrect ? "Correct" : "Wrong");
    if (_viewModel->Type == GameBehaviourType::ClassicDefault) CountAnswersInARow(isCorrect);
  } else {
    GameSounds::PlayQuestionAnswerWrong();
  }
  if (_viewModel->Type == GameBehaviourType::ClassicSpecial && !_viewModel->HideAnswerPercentages)
    ShowAnswerStatistics();
  _questionRating->TryShow(CurrentQuestion().id);
  // The answer is confirmed only after the tap, once the question has been hidden.
  ShowContinueButton({this, [this, onConfirmed] { PutQuestionAway(onConfirmed); }});
}

void QuestionContainerClassic::ShowAnswerStatistics() {
  for (const auto& button : _answers->Buttons()) button->ShowStats(true);
}

void QuestionContainerClassic::PutQuestionAway(Action<> onHidden) {
  SetAnswerUIInteraction(false);
  const auto goOn = [this, onHidden] {
    // Runs for the last question too, and before the next one starts, so the owner has handled
    // this answer by then.
    onHidden();
    if (IsLastQuestion()) return;
    // Attempts belong to one question, so they start over only when moving on.
    _attemptsOnThisQuestion = 0;
    NextQuestion();
  };
  AnimateHideQuestion(true, {this, goOn});
}

// Stepping the index back makes the next question the same one: from 2 it goes to 1, and advancing
// gives 2 again. The attempts go up instead of being cleared, which raises the count used for the
// next offer.
void QuestionContainerClassic::OnPayToRetry() {
  ++_attemptsOnThisQuestion;
  --_currentQuestionIndex;
  NextQuestion();
}

// The other way out of an offer. The right answer and the shares, held back until now, are shown,
// and the round goes on at the next tap.
void QuestionContainerClassic::ContinueToNextQuestion(Action<> onContinue) {
  _answers->HighlightCorrect();
  ShowAnswerStatistics();
  FadeOutTimer();
  ShowContinueButton({this, [this, onContinue] {
                        // The hiding is only started here; onContinue follows at once instead of
                        // waiting for its end.
                        PutQuestionAway({});
                        onContinue();
                      }});
}

void QuestionContainerClassic::HideContinueButton(Action<> onComplete) {
  // The rating belongs to the answered question, so it leaves together with the button.
  _questionRating->Hide();
  QuestionContainerBase::HideContinueButton(std::move(onComplete));
}

// ---- its time

float QuestionContainerClassic::GetTimerDuration() const {
  // The longer time gives the answers a chance to be read aloud.
  return ScreenReader::Get().IsEnabled() ? ScreenReaderSeconds : UsualSeconds;  // it is paused when the timer starts
}

// The timer's value falls from 1 to 0. Scaling by UsualSeconds keeps times comparable: 15 of the
// screen reader's 30 seconds leave 0.5 and count as half of UsualSeconds.
float QuestionContainerClassic::AnswerSeconds() const { return UsualSeconds * (1 - _timer->GetCurrentNormValue()); }

const Register<QuestionContainerClassic> registered;

}  // namespace vexmo::duel
