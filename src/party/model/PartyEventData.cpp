/*
 * Answers what a screen asks about one party by joining its config with the room, the storage and
 * the server's clock, and carries the player's round from start to score. The room comes later
 * through SetRoom, and until then there are no participants, no local player and a score of 0. A
 * round begins with StartNewGame, which makes the data that GetQuestionsOfRound and KeepRound use
 * without a check. SetGameCompleted then keeps and books it.
 */
#include "party/model/PartyEventData.h"

#include <random>

#include "account/LocalPlayer.h"
#include "party/leaderboard/Standings.h"
#include "party/model/PartyProgressionManager.h"
#include "party/model/PartyStorage.h"
#include "party/model/VexmoPartyMethods.h"
#include "party/rewards/ClaimedRooms.h"
#include "platform/Device.h"
#include "platform/ScreenReader.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "services/language/VXLanguageHelper.h"
#include "services/time/CommonHelper.h"

namespace vexmo::party {

using services::CommonHelper;
using services::VXLanguageHelper;

PartyEventData::PartyEventData(PartyConfig config, std::shared_ptr<PartyStorage> storage)
    : _config(std::move(config)), _storage(std::move(storage)) {
  // A tagged category finds its map by the tag, and one is made if there is none yet. Others must
  // have a map under their id. Without one the party goes on with a null map and an empty name.
  auto& categories = questions::CategorySpriteMapper::Instance();
  const ArenaEventCategory& category = _config.Category;
  _map = HasCategoryTag() ? &categories.GetOrCreateTaggedMap(category.tag, category.title, _config.Common.TagIconsURL)
                          : categories.GetMap(category.id);
  if (!_map) Log::Error("No mapping for category: {}", category.id);

  const DateTime start = _config.Happening.StartDate;
  // Built once, so a later change of language doesn't reach it, while GetEventId reads the locale
  // on each call. Of the start only the year and the day count: two starts on one day differ only
  // by the other parts.
  _legacyEventId = fmt::format("{}:{}:{}:{}:{}:{}", GetEventType(), int(GetGameType()),
                               VXLanguageHelper::GetCurrentLocale(), start.Year(), start.DayOfYear(), GetCategoryId());
}

std::string PartyEventData::GetEventId() const {
  return GetHappeningsInstanceId() + "-" + VXLanguageHelper::GetCurrentLocale();
}

// The map may have been named for a player of another language, or by a medal.
std::string PartyEventData::GetEventName() const {
  if (HasCategoryTag() && !_config.Category.title.empty()) return _config.Category.title;
  return _map ? _map->GetName() : "";
}

// Both branches give a field of the config, so the reference is good as long as this object is.
const std::string& PartyEventData::GetCategoryId(bool forceClassicCategory) const {
  return forceClassicCategory || !HasCategoryTag() ? _config.Category.id : GetCategoryTag();
}

// Looked up by the tag where there is one, as a claim must have stored it. Null until such an
// entry exists.
account::PartyProgressionData* PartyEventData::GetProgressionData() const {
  return PartyProgressionManager::Instance().GetProgressionData(GetCategoryId());
}

// Both ends belong to the party: at the exact start and the exact end it is Active. The clock is
// read once, so that both comparisons use the same moment.
ui::EventState PartyEventData::GetEventState() const {
  const DateTime now = CommonHelper::GetCurrentServerTime();
  if (now < GetAdjustedStartDateTime()) return ui::EventState::Upcoming;
  return now > GetAdjustedEndDateTime() ? ui::EventState::Ended : ui::EventState::Active;
}

int PartyEventData::GetDuration() const {
  return ToInt((GetAdjustedEndDateTime() - GetAdjustedStartDateTime()).TotalMinutes());
}

// Negative once the party has ended.
TimeSpan PartyEventData::GetRemaining() const {
  return GetAdjustedEndDateTime() - CommonHelper::GetCurrentServerTime();
}

std::string PartyEventData::GetTextToImageRatio() const {
  return _config.Template.TextToImageRatio.empty() ? "1.0" : _config.Template.TextToImageRatio;
}

std::string PartyEventData::GetRoomId() const { return _room ? _room->GetRoomId() : ""; }

questions::QuestionList PartyEventData::GetQuestions() const {
  return _storage->GetQuestions(GetEventId(), _room.get());
}

// Far from the end the configured delay holds, close to it there is none, so that the last
// standings are fresh. With a limit of 60 and a delay of 5, 61 minutes left give 5, and 60 give 0.
int PartyEventData::GetRoomRefreshDelayMinutes() const {
  const ArenaConfigCommon& common = _config.Common;
  return GetRemaining().TotalMinutes() > common.RoomRefreshDelayUntilTimeLeft ? common.RoomRefreshDelayMinutes : 0;
}

// The room takes its current state first, since the storage builds the list from it.
PartyParticipants PartyEventData::GetAllParticipants() const {
  if (!_room) return {};
  _room->TakeCurrent();
  return _storage->GetParticipants(*_room, GetRoomRefreshDelayMinutes());
}

PartyParticipants PartyEventData::GetAllParticipantsSorted() const { return Standings::Sorted(GetAllParticipants()); }

std::shared_ptr<PartyParticipant> PartyEventData::GetLocalPlayer() const {
  if (!_room) return nullptr;
  _room->TakeCurrent();  // a round may have been sent or refused since, through another view
  return _room->GetLocalPlayer();
}

int PartyEventData::GetScoreForEvent() const {
  const auto player = GetLocalPlayer();
  return player ? player->Score() : 0;
}

int PartyEventData::GetCurrentPositionInEvent() const { return Standings::OwnPlace(GetAllParticipants()); }

void PartyEventData::UpdateRewardBadges() {
  if (GetRewards().empty())
    Log::Error("Not able to set rewards. Event reward congfig and default reward config are missing.");
  for (PartyRewardBundle& bundle : _config.Template.Rewards) bundle.TrySetEventIcon(_map);
}

bool PartyEventData::UserHasClaimedReward() const { return HasClaimedRoom(_room.get()); }

void PartyEventData::StartNewGame() {
  const int available = int(GetQuestions().size());
  // With 7 questions per game, a room with 5 gives a round of 5. A room whose questions can't be
  // had gives 0, which would make an empty round, so the usual 7 stand.
  const int questionCount = available > 0 ? std::min(GetQuestionsPerGame(), available) : GetQuestionsPerGame();
  _gameData = std::make_shared<PartyGameData>(GetAllParticipants(), questionCount, GetTimerScore());
}

// Each round goes on where the last one ended, so that none comes again before all the others did. Every player has an
// order of their own on each device, since a friend, or a second phone, may play the same party beside them.
questions::QuestionList PartyEventData::GetQuestionsOfRound() const {
  // The seed comes from the player and the device, not from chance: the rotation below continues
  // the last round only if the same list is shuffled into the same order again.
  questions::QuestionList dealt = GetQuestions();
  const std::string who = fmt::format("{} {}", account::UserData().GetUserId(), platform::Device::Get().Id());
  std::ranges::shuffle(dealt, std::mt19937_64(std::hash<std::string>()(who)));
  const size_t count = _gameData->GetLocalPlayerGameData().GetQuestionCount();
  // By ear there are pictures only when there are too few texts.
  const auto isText = &questions::QuestionDataModel::IsTextQuestion;
  // Done before the rotation, so that the offset counts within the list that is really dealt from.
  if (platform::ScreenReader::Get().IsActive() && size_t(std::ranges::count_if(dealt, isText)) >= count)
    std::erase_if(dealt, std::not_fn(isText));
  // Of 10 questions with 4 a round, the rounds start at 0, 4, 8 and then 12 % 10 = 2, so the third
  // takes 8, 9, 0 and 1. An empty list is left out because of the remainder by its size.
  if (const auto player = GetLocalPlayer(); player && !dealt.empty())
    std::ranges::rotate(dealt, dealt.begin() + size_t(player->State.Attempts) * count % dealt.size());
  // One question for each answer slot of the round. A shorter list is filled up with default ones.
  dealt.resize(count);
  return dealt;
}

int PartyEventData::GetBonusForPosition(int positionInRound) const {
  // Empty seats count as the best places, so that the last player always gets the last bonus.
  const int opponents = _gameData ? int(_gameData->GetOpponents().size()) : PartyGameData::numOpponents;
  // With all 4 opponents, place 1 has index 0. With only 2, places 1 to 3 have the indexes 2 to 4,
  // so the last still gets the fifth bonus. An index outside the list gives 0.
  const int index = positionInRound - 1 + PartyGameData::numOpponents - opponents;
  const std::vector<int>& bonuses = _config.Common.RoundBonus;
  return index >= 0 && index < std::ssize(bonuses) ? bonuses[index] : 0;
}

// Needs a started round. It sets both bonuses anew instead of adding to them, so a repeated call
// doesn't pile them up. The place bonus must be set first, since the score read next contains it.
void PartyEventData::KeepRound() {
  PartyGameData& round = *_gameData;
  round.SetBonus(GetBonusForPosition(round.GetFinalPositionForLocalPlayer()));
  const int score = round.GetFinalScoreWithBonus();
  // The booster also multiplies the place bonus: 90 points and a bonus of 10 make 100, and a
  // modifier of 2 adds another 100, so 200 are kept.
  round.SetTicketScoreBonus(
      _hasTicketScoreBoost ? score * (ArenaConfigCommon::Read().TicketScoreBoosterBonusModifier - 1) : 0);
  const PartyGamePlayerData& answers = round.GetLocalPlayerGameData();
  VexmoPartyMethods::Instance().KeepRound(
      {GetRoomId(), score + round.GetTicketScoreBonus(), answers.GetCorrectRatio(), answers.GetTimerRatio()});
}

void PartyEventData::SetGameCompleted() {
  if (!_gameData) return;
  LeaderboardAnimationModel& scores = _gameData->LeaderboardAnimationModel;
  // Read before the round is kept, since the leaderboard moves from this score to the one read
  // after the booking.
  scores.ScoreBeforeGame = GetScoreForEvent();
  KeepRound();
  VexmoPartyMethods::Instance().BookRound();
  scores.ScoreAfterGame = GetScoreForEvent();
}

}  // namespace vexmo::party
