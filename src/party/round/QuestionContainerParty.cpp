#include "party/round/QuestionContainerParty.h"

#include "engine/objects/Palette.h"
#include "party/model/PartyEventData.h"
#include "party/model/PartyScoreHelper.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::party {

using namespace tracking;
using questions::AnswerIndex;

namespace {
const RegisterComponent<QuestionContainerParty> registered("QuestionContainerParty");

questions::BaseCategoryDataModel CategoryOf(const PartyEventData& event) {
  const auto* look = questions::CategorySpriteMapper::Instance().GetMap(event.GetCategoryId(), false);
  Colour colour = look ? look->GetLeftColor() : Palette::Named("PartyCategory");
  if (event.HasCategoryTag()) colour = Palette::Named("PartySpecial");
  return {event.GetCategoryId(), event.GetEventName(), ColourText(colour)};
}
}  // namespace

void QuestionContainerParty::InitRound(std::shared_ptr<PartyEventData> event, PartyModeParticipantsView& participants) {
  _eventData = std::move(event);
  _participantView = &participants;
  _partyTimer->Max = _eventData->GetTimerScore();

  questions::QuestionList dealt = _eventData->GetQuestions();
  Random::Shuffle(dealt);
  dealt.resize(_eventData->GetCurrentGameData()->GetLocalPlayerGameData().GetQuestionCount());
  Init("1", 1, std::move(dealt), {CategoryOf(*_eventData)}, true);
  _card->Front().SetContentForParty(_categoriesData, _eventData->GetCategoryMap());
  if (_eventData->HasCategoryTag()) _categoryCardColor->SetGradientColors(_specCatLeftColor, _specCatRightColor);
  _card->SetCardFrontActive(false);
  _card->Back().NumberText().Object().SetActive(true);
  _avatarAnswerController->InitAvatars(*_eventData);

  TrackingApi::Trackhappening_tier1_started();
  TrackingApi::Trackgame_started(_eventData->GetCategoryId());
  VXStatsService::Instance().TrackGameTier1Started(TrackingParameters::GetGameType());
}

Routine QuestionContainerParty::RunQuestionFlow() {
  _isSettled = false;
  const int number = _currentQuestionIndex + 2;
  _roundSign->ShowSign(number, number == std::ssize(_questions));
  _roundSign->HideSign(0.6f);
  _participantView->SetStateQuestionStart();
  co_await Seconds{0.85};

  co_await DealNextCard();
  _countdown->StartCountDown({this, &QuestionContainerParty::ShowAnswers});
}

void QuestionContainerParty::OnQuestionWillShow(int questionIndex) {
  _card->Back().NumberText().Content = fmt::format("{}/{}", questionIndex + 1, _questions.size());
}

void QuestionContainerParty::OnSetAnswerLayout() {
  _avatarAnswerController->HideAllMarkers();
  _answers->SetQuestion(CurrentQuestion(), AnswerClick());
  // A wrong answer that reads like the right one counts as right.
  for (const auto& button : _answers->Buttons()) {
    const std::string text = CurrentQuestion().GetAnswerOptionByIndex(button->AnswerIndex());
    if (const int index = GetIndexForText(text); index != button->AnswerIndex())
      button->Init(index, text, AnswerClick());
  }
}

int QuestionContainerParty::GetVisualIndex(const std::string& text) const {
  const auto& buttons = _answers->Buttons();
  const auto found = std::ranges::find_if(buttons, [&](const auto& button) { return button->Text() == text; });
  return found == buttons.end() ? -1 : int(found - buttons.begin());
}

int QuestionContainerParty::GetIndexForText(const std::string& text) const {
  for (int index = 0; index < AnswerIndex::Count; ++index)
    if (CurrentQuestion().GetAnswerOptionByIndex(index) == text) return index;
  return -1;
}

void QuestionContainerParty::ShowAnswers(bool) {
  _timerController->UpdateTimer(1);  // an answer before the timer starts is worth all the points
  ShowTimer(true, true);
  AnimateShowAnswers(AnswerIndex::Count, {this, [this] { OnAnswersShown(_currentQuestionIndex); }});
}

void QuestionContainerParty::OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) {
  NoteAnswer(answerIndex);
  const bool isCorrect = answerIndex == AnswerIndex::Correct;
  const float timeLeft = _timerController->GetCurrentNormValue();
  const int score = isCorrect ? PartyScoreHelper::GetScoreForNormalizedValue(timeLeft, _eventData->GetTimerScore()) : 0;
  _partyTimer->SetText(std::to_string(score));
  _partyTimer->OnAnswer(isCorrect);
  _eventData->GetCurrentGameData()->SetLocalPlayerScoreForQuestion(questionIndex,
                                                                   {score, answerIndex, isCorrect, timeLeft});
  _participantView->SetAnswersOnParticipants(questionIndex);
  StartRoutine(ShowParticipantUpdateView(std::move(onConfirmed)));

  if (isCorrect) Tracking::TrackEvent("CorrectArenaAnswer");
  if (IsLastQuestion()) CompleteRound();
}

void QuestionContainerParty::CompleteRound() {
  _eventData->SetGameCompleted();
  const PartyGameData& round = *_eventData->GetCurrentGameData();
  const int score = round.GetFinalScoreWithBonus(), position = round.GetFinalPositionForLocalPlayer();
  Tracking::TrackPartyScored(_eventData->GetEventId(), _eventData->GetCategoryId(), _eventData->GetRoomId(), score,
                             position, int(round.GetOpponents().size()) + 1, 0, _eventData->GetDuration());
  TrackingApi::Trackhappening_tier1_finished(position == 1);
  TrackingApi::Trackgame_finished(_eventData->GetCategoryId(), score, position == 1, -1, -1);
  VXStatsService::Instance().TrackGameTier1Ended(TrackingParameters::GetGameType());
  AttributionEventTracking::TrackPlayedAnyGameMode();
  TrackingParameters::EndGameRound();
}

Routine QuestionContainerParty::ShowParticipantUpdateView(Action<> onConfirmed) {
  co_await Seconds{1.5};
  const auto hidden = [this, onConfirmed] {
    _card->SetCardFrontActive(false);
    _card->SetCardBackActive(false);
    SetAnswerUIActive(false);
    onConfirmed();
  };
  AnimateHideQuestion(false, {this, hidden});
  co_await _participantView->ShowScores(_currentQuestionIndex, IsLastQuestion());
  IsLastQuestion() ? OnRoundCompleted() : OnShown();
}

void QuestionContainerParty::ShowTimer(bool show, bool animated) {
  _timerController->SetActive(show, animated);
  _timerController->ResetUI();
  _partyTimer->ResetTimer(0.125f);
}

float QuestionContainerParty::GetTimerDuration() const { return float(_eventData->GetQuestionTimerSeconds()); }

}  // namespace vexmo::party
