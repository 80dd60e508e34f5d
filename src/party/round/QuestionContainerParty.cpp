/*
 * Supplies a party round's rules to the race flow: what an answer scores, what the points label
 * shows and what is booked at the end. InitRound stores the event that the overrides for scoring,
 * timing and booking read, so it has to come first. Judge in the base class calls Score, which
 * writes the local player's result into the current game data, and after the last question asks
 * IsAhead, which reads the position from there. OnDecided closes the round and reports it.
 */
#include "party/round/QuestionContainerParty.h"

#include "economy/rewards/EntryFee.h"
#include "engine/objects/Palette.h"
#include "party/model/PartyEventBackend.h"
#include "party/model/PartyEventData.h"
#include "party/model/PartyScoreHelper.h"
#include "party/round/PartyGameViewController.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::party {

using namespace tracking;
using questions::AnswerIndex;

namespace {

// A category tag outranks the category's own colour, and the named party colour stands in when the
// mapper has no entry.
questions::BaseCategoryDataModel CategoryOf(const PartyEventData& event) {
  const auto* look = questions::CategorySpriteMapper::Instance().GetMap(event.GetCategoryId(), false);
  Colour colour = look ? look->GetLeftColor() : Palette::Named("PartyCategory");
  if (event.HasCategoryTag()) colour = Palette::Named("PartySpecial");
  return {event.GetCategoryId(), event.GetEventName(), ColourText(colour)};
}
}  // namespace

void QuestionContainerParty::InitRound(std::shared_ptr<PartyEventData> event, PartyModeParticipantsView& participants) {
  _eventData = std::move(event);
  _partyTimer->Max = _eventData->GetTimerScore();

  // _eventData is used from here on, because event has been moved from and is empty.
  InitRace(_eventData->GetQuestionsOfRound(), {CategoryOf(*_eventData)}, participants);
  _card->Front().SetContentForParty(_categoriesData, _eventData->GetCategoryMap());
  if (_eventData->HasCategoryTag()) _categoryCardColor->SetGradientColors(_specCatLeftColor, _specCatRightColor);
  _avatarAnswerController->InitAvatars(*_eventData);
  economy::EntryFee::WhenKept({this, [this] { _eventData->KeepRound(); }});

  TrackingApi::Trackhappening_tier1_started();
  TrackingApi::Trackgame_started(_eventData->GetCategoryId());
  VXStatsService::Instance().TrackGameTier1Started(TrackingParameters::GetGameType());
}

void QuestionContainerParty::OnSetAnswerLayout() {
  _avatarAnswerController->HideAllMarkers();
  _answers->SetQuestion(CurrentQuestion(), AnswerClick());
  // A wrong answer that reads like the right one counts as right.
  for (const auto& button : _answers->Buttons()) {
    // With the options Rome, Oslo, Rome, the button for index 2 is set up again with index 0. This
    // has to follow SetQuestion, which lays out the buttons for the current question.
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

// Records the answer before Judge asks for the final position, so that the last question counts in
// it. A wrong answer or a time-out is worth 0.
void QuestionContainerParty::Score(int answerIndex, float timeLeft) {
  const bool isCorrect = answerIndex == AnswerIndex::Correct;
  const int score = isCorrect ? PartyScoreHelper::GetScoreForNormalizedValue(timeLeft, _eventData->GetTimerScore()) : 0;
  _partyTimer->SetText(std::to_string(score));
  // Cancels a label reset that is still pending, which would otherwise put the maximum back over
  // the score.
  _partyTimer->OnAnswer(isCorrect);
  _eventData->GetCurrentGameData()->SetLocalPlayerScoreForQuestion(_currentQuestionIndex,
                                                                   {score, answerIndex, isCorrect, timeLeft});
  _eventData->KeepRound();
  if (isCorrect) Tracking::TrackEvent("CorrectArenaAnswer");
}

bool QuestionContainerParty::IsAhead() const {
  return _eventData->GetCurrentGameData()->GetFinalPositionForLocalPlayer() == 1;
}

// Needs a PartyGameViewController among the parents, as the result is dereferenced directly.
bool QuestionContainerParty::LeaveIfEventIsOver() {
  return Object().GetComponentInParents<PartyGameViewController>()->LeaveIfEventIsOver();
}

void QuestionContainerParty::OnDecided(bool) {
  PartyEventBackend().UpdateRoom(*_eventData);
  _eventData->SetGameCompleted();
  const PartyGameData& round = *_eventData->GetCurrentGameData();
  const int score = round.GetFinalScoreWithBonus(), position = round.GetFinalPositionForLocalPlayer();
  // The opponents don't include the local player, hence the + 1: 4 opponents make 5 players.
  Tracking::TrackPartyScored(_eventData->GetEventId(), _eventData->GetCategoryId(), _eventData->GetRoomId(), score,
                             position, int(round.GetOpponents().size()) + 1, 0, _eventData->GetDuration());
  TrackingApi::Trackhappening_tier1_finished(position == 1);
  TrackingApi::Trackgame_finished(_eventData->GetCategoryId(), score, position == 1, -1, -1);
  VXStatsService::Instance().TrackGameTier1Ended(TrackingParameters::GetGameType());
  AttributionEventTracking::TrackPlayedAnyGameMode();
  // Comes last, because the tracking above still asks TrackingParameters for the game type.
  TrackingParameters::EndGameRound();
}

// Resets the label whether the timer comes or goes.
void QuestionContainerParty::ShowTimer(bool show, bool animated) {
  RaceQuestionContainer::ShowTimer(show, animated);
  _partyTimer->ResetTimer(0.125f);
}

float QuestionContainerParty::GetTimerDuration() const { return float(_eventData->GetQuestionTimerSeconds()); }

const Register<QuestionContainerParty> registered;

}  // namespace vexmo::party
