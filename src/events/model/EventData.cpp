/*
 * Answers what the rest of the game asks about one event: its phase, its room, the ranking, the
 * rewards and the last game played in it. The constructor settles the configuration first, and the
 * other methods work from that, from the server's clock and from the room, which is set later and
 * may be missing. The ranking comes from the global leaderboard where there is one and otherwise
 * from the room; positions and rewards are derived from it at each call, so nothing has to be
 * updated when scores change.
 */
#include "events/model/EventData.h"

#include "backend/HubModules.h"
#include "events/global/GlobalLeaderboard.h"
#include "events/global/GlobalLeaderboardParticipant.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "events/model/EventRoom.h"
#include "events/model/GameEventHelper.h"
#include "party/leaderboard/Standings.h"
#include "party/rewards/ClaimedRooms.h"
#include "services/extensions/StringExtensions.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::events {

using party::ILeaderboardParticipant;
using party::LeaderboardParticipants;
using party::PartyRewardBundle;
using services::CommonHelper;

namespace {

// An empty term comes back as it is, without a lookup, so an event without a name or description
// shows nothing.
std::string TextOrNothing(const std::string& term) { return term.empty() ? term : services::Localisation::Text(term); }

}  // namespace

EventData::EventData(EventConfig config)
    : _happening(std::move(config.happeningData)), _customData(std::move(config.eventCustomData)) {
  // The property replaces the settings whole; nothing of the happening's own is merged in. Later
  // checks of UseAppSettings therefore see the value in the replacement.
  if (_customData.UseAppSettings) {
    auto replacement = AppSettingsConfig::Read(_customData.ClientGameSettingsKey).EventCustom;
    // Checked before the assignment, since the message still needs the key from the old settings.
    if (!replacement)
      throw std::runtime_error("the client property \"" + _customData.ClientGameSettingsKey + "\" configures no event");
    _customData = std::move(*replacement);
  }
  // Has to come last: the leaderboard is created from this event, whose settings must be final by
  // then. No room is set yet at this point.
  if (_customData.UseGlobalLeaderboard) _globalLeaderboard = GlobalLeaderboard::CreateForEvent(*this);
}

std::string EventData::GetDisplayName() const { return TextOrNothing(GetEventName()); }
std::string EventData::GetDisplayDescription() const { return TextOrNothing(GetEventDescription()); }

// Built from HappeningId, whereas GetNamespacedEventId uses the Id of the single instance. The two
// can't stand in for each other.
std::string EventData::GetEventId() const {
  return fmt::format("{}-{}", _happening.HappeningId, services::VXLanguageHelper::GetCurrentLocale());
}

// For the instance abc, the locale en_GB and the league gold this gives abc-en_GB-l:gold; without
// app settings it is abc-en_GB. FindRoom compares it with the event id that a room carries.
std::string EventData::GetNamespacedEventId(const EventRoom* room) const {
  std::optional<std::string> league;
  if (_customData.UseAppSettings) {
    // A room stays the player's when their league has changed since they joined it.
    if (room && !RoomIsSet()) league = room->League();
    // Reached without a candidate room, with one that names no league, and whenever a room is
    // already set.
    if (!league) league = SlottedLeagueHelpers::GetRoomLeagueOrDefault(*this);
  }
  return GetHappeningsInstanceId() + "-" + GameEventHelper::GetRoomNamespace(league);
}

bool EventData::ConfigLoaded() const {
  // Without a key there is no property to wait for. With one, a missing module counts as not
  // loaded.
  if (_customData.ClientSettingsKey.empty()) return true;
  const auto* common = backend::FindModule<backend::CommonMethods>();
  return common && common->SettingsData().HasClientProperty(_customData.ClientSettingsKey);
}

// Start and end both belong to the active time, the end of the claim period doesn't. With an end
// at 12:00 and 24 hours to claim, 12:00 sharp is still Active and 12:00 on the next day is Ended.
EventState EventData::GetEventState() const {
  const DateTime now = CommonHelper::GetCurrentServerTime();
  if (now < StartTimeUtc()) return EventState::Upcoming;
  if (now <= EndTimeUtc()) return EventState::Active;
  return now < EndTimeUtc() + RewardClaimDuration() ? EventState::ClaimPeriod : EventState::Ended;
}

int EventData::GetDuration() const { return ToInt((EndTimeUtc() - StartTimeUtc()).TotalMinutes()); }
// Negative once the event is over.
TimeSpan EventData::GetRemaining() const { return EndTimeUtc() - CommonHelper::GetCurrentServerTime(); }
std::string EventData::GetRoomId() const { return _room ? _room->GetRoomId() : ""; }

// Changes the participant it is given, which is why callers pass the copies that the room hands
// out.
void EventData::LimitScore(EventParticipant& participant) const {
  if (const int limit = _customData.MaxParticipantScore; limit > 0)
    participant.State.Score = std::min(participant.State.Score, limit);
}

std::shared_ptr<EventParticipant> EventData::GetLocalPlayer() const {
  const auto player = _room ? _room->GetLocalPlayer() : nullptr;
  if (player) LimitScore(*player);
  return player;
}

// Goes through GetLocalPlayer, so the score in the copy is already limited.
std::shared_ptr<EventPlayerState> EventData::State() const {
  const auto player = GetLocalPlayer();
  return player ? std::make_shared<EventPlayerState>(player->State) : nullptr;
}

int EventData::GetScoreForEvent() const {
  const auto player = GetLocalPlayer();
  return player ? player->Score() : 0;
}

// An event ranked by its room has nothing to load. A global leaderboard needs a view and no update
// under way.
bool EventData::IsFullyLoaded() const {
  return !_globalLeaderboard || (_globalLeaderboard->View() && !_globalLeaderboard->Updating());
}

// When all is loaded, whenReady runs before this returns. The other branch can rely on the
// leaderboard, because IsFullyLoaded is true without one.
void EventData::WhenReady(const Action<>& whenReady, const Action<>& onError) const {
  if (IsFullyLoaded())
    whenReady();
  else
    _globalLeaderboard->GetScores(whenReady, onError);
}

// The global leaderboard goes first even when a room is set. With neither, the list is empty.
LeaderboardParticipants EventData::GetAllParticipants() const {
  if (_globalLeaderboard) return _globalLeaderboard->GetParticipants();
  if (!_room) return {};
  const auto participants = _room->GetParticipants();
  for (const auto& each : participants) LimitScore(*each);
  return {participants.begin(), participants.end()};
}

LeaderboardParticipants EventData::GetAllParticipantsSorted() const {
  return party::Standings::Sorted(GetAllParticipants());
}

// A row of the global leaderboard brings its own position. For a room's participant, or when the
// local player isn't listed, the cast gives null and the place is worked out from the list.
int EventData::GetCurrentPositionInEvent() const {
  const LeaderboardParticipants participants = GetAllParticipants();
  const auto local = std::ranges::find_if(participants, &ILeaderboardParticipant::IsLocalUser);
  const auto* ranked =
      local == participants.end() ? nullptr : dynamic_cast<const GlobalLeaderboardParticipant*>(local->get());
  return ranked ? ranked->Position() : party::Standings::OwnPlace(participants);
}

std::vector<PartyRewardBundle> EventData::GetRewards() const {
  return _customData.UseAppSettings ? SlottedLeagueHelpers::GetRewardBundle(*this) : _customData.Rewards;
}

// Covers is needed because GetRewardForPosition falls back on the last bundle: if the bundles end
// at position 9, position 50 still gets one, but it doesn't cover 50.
bool EventData::PositionGivesReward(int position) const {
  const auto reward = GetRewardForPosition(position);
  return reward && reward->Covers(position);
}

// The pointer leads into the local list, so the bundle is copied out before that list goes away.
std::optional<PartyRewardBundle> EventData::GetRewardForPosition(int position) const {
  const auto rewards = GetRewards();
  const PartyRewardBundle* reward = PartyRewardBundle::ForPosition(rewards, position);
  return reward ? std::optional(*reward) : std::nullopt;
}

bool EventData::IsUnclaimed() const {
  const auto player = GetEventState() == EventState::ClaimPeriod ? GetLocalPlayer() : nullptr;
  return player && !player->State.Claimed;
}

bool EventData::UserHasClaimedReward() const { return party::HasClaimedRoom(_room.get()); }

// None in two cases: no game was started, or the session's model has been reset. The session
// itself outlives the reset.
std::shared_ptr<party::LeaderboardAnimationModel> EventData::GetLeaderboardAnimationModel() const {
  return _session ? _session->LeaderboardAnimationModel : nullptr;
}

void EventData::ResetLeaderboardAnimationModel() {
  if (_session) _session->ResetAnimationModel();
}

// Without a model the score is dropped and the case is logged, so a game can end normally even
// then.
void EventData::SetPostGameAnimationScore(int score) {
  if (const auto model = GetLeaderboardAnimationModel())
    model->ScoreAfterGame = score;
  else
    tracking::CrashReportModule::LogException(std::runtime_error(fmt::format(
        "Tried to set a score on missing info: gameSession={}, model=False", services::TrueOrFalse(bool(_session)))));
}

}  // namespace vexmo::events
