/*
 * Runs the daily quiz on three records: the stored progress, the events with their rooms, and the
 * player's own state for each instance. Event updates go through TakeIn, which brings the scores
 * together by taking the highest. A victory goes into the stored progress first and then into the
 * room, or makes the player join one. StartDailyQuiz leads to the claim, the explanation or the
 * quiz itself. Much here looks the event up in _events by its id, so that entry has to be in place
 * first.
 */
#include "quizzes/daily_quiz/DailyQuizService.h"

#include <cmath>

#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"
#include "economy/levels/ProgressionManager.h"
#include "events/model/EventBackend.h"
#include "events/model/EventRoom.h"
#include "events/model/VexmoEventMethods.h"
#include "events/views/claim/ClaimEventPopup.h"
#include "multiplayer/game/RefreshService.h"
#include "party/leaderboard/Standings.h"
#include "party/rewards/FinalStandings.h"
#include "quizzes/daily_quiz/DailyQuizFTUEPopup.h"
#include "quizzes/daily_quiz/DailyQuizProgress.h"
#include "quizzes/daily_quiz/DailyQuizViewController.h"
#include "services/time/CommonHelper.h"
#include "solo/Lists.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/CrashReportModule.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/system/UISystem.h"

namespace vexmo::quizzes {

using events::EventState;
using events::VexmoEventMethods;
using services::CommonHelper;
using tracking::CrashReportModule;
using tracking::TrackingParameters;

namespace {

// The pause between two checks in Initialize, which waits for a config that may come only with a
// later settings update.
constexpr double SecondsBetweenLooks = 0.1;

events::EventList DailyQuizEvents() {
  // A copy, so the erasing leaves the list of VexmoEventMethods as it is.
  events::EventList events = VexmoEventMethods::Instance().GetEvents();
  std::erase_if(events,
                [](const auto& event) { return event->CustomData().EventType != DailyQuizService::GetEventType(); });
  return events;
}

}  // namespace

DailyQuizService& DailyQuizService::Instance() { return Assets::Named<DailyQuizService>("DailyQuizService"); }

Routine DailyQuizService::Initialize() {
  _commonMethods->OnSettingsUpdated.Add({this, &DailyQuizService::OnSettingsReceived});
  VexmoEventMethods::Instance().EventsUpdated.Add({this, &DailyQuizService::UpdateEvents});
  ReadConfig();
  if (VexmoEventMethods::Instance().HasEvents()) UpdateEvents();
  while (!_config) co_await RealSeconds(SecondsBetweenLooks);

  _freeTries.emplace(*_config, *_userState, [](account::VexmoPersistedUserState& userState) {
    DailyQuizProgress& progress = userState.DailyQuizProgress();
    return solo::FreeTriesController::Stock{progress.freeTriesSpent, progress.nextFreeTryReplenish,
                                            progress.extraTries};
  });
  Resolve();
}

void DailyQuizService::Dispose() {
  _commonMethods->OnSettingsUpdated.Remove({this, &DailyQuizService::OnSettingsReceived});
  VexmoEventMethods::Instance().EventsUpdated.Remove({this, &DailyQuizService::UpdateEvents});
  // The next UpdateEvents counts as the first again and raises the state version.
  _isWarmedUp = false;
  _config = nullptr;
  _freeTries.reset();
  _events.clear();
  _localPlayers.clear();
  // A join still under way finds its id gone and drops the room it gets.
  _joining.clear();
}

void DailyQuizService::ReadConfig() {
  auto config = _commonMethods->SettingsData().GetClientProperty<DailyQuizConfig>(DailyQuizConfig::key);
  // Without the property there is no config and so there are no tiers, which turns the quiz off.
  // Whoever still holds the previous config keeps it alive.
  _config = config ? std::make_shared<DailyQuizConfig>(std::move(*config)) : nullptr;
}

bool DailyQuizService::IsEnabledAndOngoing() const {
  const auto isActive = [](const auto& event) { return event->GetEventState() == EventState::Active; };
  // The number of tiers is also the null check for _config: without a config it is 0, and
  // _config->enabled isn't reached.
  return _isWarmedUp && GetTotalNumTiers() > 0 && _config->enabled && std::ranges::any_of(DailyQuizEvents(), isActive);
}

void DailyQuizService::UpdateEvents() {
  const events::EventList events = DailyQuizEvents();
  // The list may still be last week's, while another device has begun this week.
  const auto isOver = [&](const Id& id) {
    return id != Progress().ongoingInstance &&
           std::ranges::none_of(events, [&](const auto& event) { return event->GetHappeningsInstanceId() == id; });
  };
  if (auto& started = Progress().ongoingInstances; started && std::erase_if(*started, isOver) > 0) {
    // Runs only if a started instance was dropped just before, and by the same test, so both lists
    // forget the same weeks.
    std::erase_if(Progress().tiersWon, [&](const auto& each) { return isOver(each.first); });
    Save(false);
  }

  for (const auto& event : events) TakeIn(event);
  if (!std::exchange(_isWarmedUp, true)) services::StateVersion::Raise();
}

// The list may have been built from rooms that are older than ours.
void DailyQuizService::TakeIn(const std::shared_ptr<events::EventData>& event) {
  const Id& id = event->GetHappeningsInstanceId();
  // An update that would take away a room or lower the score is refused, and the stored event
  // stays.
  if (const auto stored = GetEventData(id)) {
    if (stored->RoomIsSet() && !event->RoomIsSet())
      return CrashReportModule::Log("Got null room while already having a room. HappeningId: " + id);
    if (event->GetScoreForEvent() < stored->GetScoreForEvent())
      return CrashReportModule::LogError("Got a room while already having a room with higher score. HappeningId: " +
                                         id);
  }
  // Stored before the steps below, because HasEnded and TiersWon look the event up here.
  _events[id] = event;
  if (const auto state = event->State()) {
    // Compared before the next line raises the score, after which it could never be behind. With 2
    // points in the room and 3 tiers won, the score becomes 3 and is sent, unless the event has
    // ended.
    const bool isBehind = state->Score < TiersWon(id) && !HasEnded(id);
    state->Score = std::max({state->Score, GetCurrentWinStreak(id), TiersWon(id)});
    _localPlayers[id] = *state;
    if (isBehind) UpdateEventPlayerState(id);
  } else {
    // With no entry left, SetRoom can set the player up anew from the next room.
    _localPlayers.erase(id);
  }
  if (TiersWon(id) > 0) JoinRoom(id);
}

// By the document, which also knows of those that were won without a room.
int DailyQuizService::TiersWon(const Id& instanceId) const {
  const auto won = Progress().tiersWon.find(instanceId);
  const int count = won == Progress().tiersWon.end() ? 0 : won->second;
  // The stored count is limited by StreakCap, but today's completed tiers count in any case. With
  // a count of 8, a cap of 6 and 1 tier today this gives 6.
  return std::max(std::min(count, StreakCap(instanceId)), GetCurrentTierNumber(instanceId));
}

void DailyQuizService::StartDailyQuiz(const Id& instanceId, events::EventEntryPoint entryPoint) {
  const auto event = GetEventData(instanceId);
  if (!event) return Log::Error("No eventdata with instance id {} exist", instanceId);
  // The claim opens only after the final standings are in. If they can't be had, the player sees
  // the popup for a missing connection instead.
  if (event->GetEventState() == EventState::ClaimPeriod && event->RoomIsSet()) {
    ui::LoadingOverlay::While(party::AwaitFinalStandings(event), false)
        .Then(ui::UISystem::Instance(), [this, instanceId, entryPoint] { OpenClaimPopup(instanceId, entryPoint); })
        .Catch(ui::UISystem::Instance(),
               [](const std::exception&) { ui::UISystem::Instance()->ShowNoInternetConnectionPopup(); });
    return;
  }
  // A claim period without a room comes here too. The start then moves on to an active event, and
  // nothing opens if there is none.
  if (event->GetEventState() != EventState::Active) {  // the week has ended behind an open popup
    for (const auto& next : DailyQuizEvents())
      if (next->GetEventState() == EventState::Active)
        return StartDailyQuiz(next->GetHappeningsInstanceId(), entryPoint);
    return;
  }

  const tracking::GameMode gameMode = EnterGameMode(instanceId, entryPoint);
  OpenDailyQuizView(instanceId, entryPoint, gameMode);
  auto& started = Progress().ongoingInstances;
  // Each instance is tracked as started once. The explanation popup starts the quiz a second time,
  // finds the instance here and adds nothing.
  if (started && std::ranges::count(*started, instanceId) > 0) return;
  (started ? *started : started.emplace()).push_back(instanceId);
  Save(true);
  tracking::TrackingApi::Trackhappening_started();
  tracking::VXStatsService::Instance().TrackGameStarted(TrackingParameters::GetGameType());
}

tracking::GameMode DailyQuizService::EnterGameMode(const Id& instanceId, events::EventEntryPoint entryPoint) {
  // Not checked for null: the callers have made sure that the event exists.
  const auto event = GetEventData(instanceId);
  tracking::RuntimeParameters game{.RoomId = event->GetRoomId(),
                                   .GameModeTier1 = "StarStreak",
                                   .StartReason = std::string(NameOf(entryPoint)),
                                   .HappeningTypeTier1 = "StarStreak",
                                   .StartTime = event->StartTimeUtc(),
                                   .EndTime = event->EndTimeUtc()};
  // These two are functions, so they give the values of the moment they are called. They find the
  // event by its id, since its entry may be replaced or erased meanwhile; the position is then
  // that of the new one, or -1.
  game.GetHappeningTier1Id = {this, [this, instanceId] { return std::to_string(GetCurrentWinStreak(instanceId)); }};
  game.GetLeaderboardPosition = {this, [this, instanceId] {
                                   const auto current = GetEventData(instanceId);
                                   return current ? current->GetCurrentPositionInEvent() : -1;
                                 }};
  return TrackingParameters::EnterGameMode(std::move(game));
}

void DailyQuizService::OpenDailyQuizView(const Id& instanceId, events::EventEntryPoint entryPoint,
                                         const tracking::GameMode& gameMode) {
  // Set when the popup is shown, not when its button is clicked. The button calls StartDailyQuiz
  // again, which gets past this point because of it.
  if (!std::exchange(Progress().wasOnboarded, true)) {
    ui::UISystem::Instance()->ShowPopup<DailyQuizFTUEPopup>(
        std::make_shared<DailyQuizFTUEPopupModel>(instanceId, entryPoint));
    return Save(true);
  }
  if (const RoomPtr room = RoomOf(instanceId)) {
    // Gives the player an entry in _localPlayers if there is none yet, so the streak checked next
    // is the room's.
    SetRoom(instanceId, room);
    // Another device may have won tiers that this one hasn't heard of.
    if (GetCurrentWinStreak(instanceId) > StreakCap(instanceId))
      backend::FindModule<account::VexmoUserStateMethods>()->ReadUserstate(
          {this, [this, instanceId] { LimitStreak(instanceId); }});
  }
  ui::UISystem::Instance()->ShowFullScreen<DailyQuizViewController>(
      std::make_shared<DailyQuizViewModel>(instanceId, gameMode));
}

// What today's open tiers can still add isn't there yet.
int DailyQuizService::StreakCap(const Id& instanceId) const {
  // With 5 tiers a day, on the second day and with 1 won today, the maximum is 10 and 4 are left,
  // so the cap is 6: five from yesterday and one from today.
  const int tiersLeft = GetTiersAndBonusTiers() - GetCurrentTierNumber(instanceId);
  return std::max(GetCurrentMaxScore(instanceId) - tiersLeft, 0);
}

void DailyQuizService::LimitStreak(const Id& instanceId) {
  // Worked out anew, as the user state just read may hold more completed tiers and so raise the
  // cap. A streak of 7 stays if the cap is now 7, and falls to 6 if it is still 6.
  const int cap = StreakCap(instanceId);
  if (!HasJoinedRoom(instanceId) || GetCurrentWinStreak(instanceId) <= cap) return;
  _localPlayers[instanceId].Score = cap;
  UpdateEventPlayerState(instanceId);
}

void DailyQuizService::OpenClaimPopup(const Id& instanceId, events::EventEntryPoint entryPoint) {
  const auto event = GetEventData(instanceId);
  // Looked up again, since the event may have gone while the standings were awaited.
  if (!event) return;
  const bool isInRoom = events::EventBackend().UpdateRoom(*event);  // else another device has claimed it
  if (_claimPopup || !isInRoom || !event->UserHasPlayed() || event->State()->Claimed) return;
  const tracking::GameMode gameMode = EnterGameMode(instanceId, entryPoint);
  tracking::TrackingApi::Trackhappening_finished();
  tracking::VXStatsService::Instance().TrackGameEnded(TrackingParameters::GetGameType());

  const auto claim = std::make_shared<events::ClaimEventPopupData>();
  claim->EventData = event;
  claim->Position = GetPositionOfLocalPlayer(instanceId);
  claim->GameMode = gameMode;
  claim->Finished = {this, [] { VexmoEventMethods::Instance().RefreshRoom(); }};
  _claimPopup = ui::UISystem::Instance()->ShowPopup<events::ClaimEventPopup>(claim);
}

bool DailyQuizService::HasEnded(const Id& instanceId) const {
  const auto event = GetEventData(instanceId);
  // An unknown instance counts as ended, so JoinRoom leaves it alone.
  return !event || event->GetRemaining() <= TimeSpan();
}

std::shared_ptr<events::EventData> DailyQuizService::GetEventData(const Id& instanceId) const {
  const auto found = _events.find(instanceId);
  return found == _events.end() ? nullptr : found->second;
}

DailyQuizService::RoomPtr DailyQuizService::RoomOf(const Id& instanceId) const {
  const auto event = GetEventData(instanceId);
  return event ? event->Room() : nullptr;
}

Promise<DailyQuizService::RoomPtr> DailyQuizService::JoinEvent(const Id& instanceId) const {
  const auto event = GetEventData(instanceId);
  // A missing event is reported like a failed join, so callers handle both in their Catch.
  if (!event) return Promise<RoomPtr>::Rejected(std::runtime_error("No eventdata set in daily quiz service"));
  return VexmoEventMethods::Instance().JoinEvent(*event);
}

// A first tier is won with or without the server, whose room then takes it in.
void DailyQuizService::JoinRoom(const Id& instanceId) {
  // The insertion comes last, so an id is noted only when a join really starts. It fails for one
  // that is already under way, which keeps repeated calls from joining twice.
  if (HasJoinedRoom(instanceId) || HasEnded(instanceId) || !_joining.insert(instanceId).second) return;
  JoinEvent(instanceId)
      .Then(this,
            [this, instanceId](const RoomPtr& room) {
              if (_joining.erase(instanceId) > 0) SetRoom(instanceId, room);  // else the player has logged out
            })
      .Catch(this, [this, instanceId](const std::exception& error) {
        // Lets the next call try again.
        _joining.erase(instanceId);
        Log::Warning("Daily quiz: couldn't join the room: {}", error.what());
      });
}

void DailyQuizService::SetRoom(const Id& instanceId, const RoomPtr& room) {
  const auto event = GetEventData(instanceId);
  if (!event) return;
  event->SetRoom(room);
  // An existing entry may be ahead of the room and is kept. This also ends the round with
  // UpdateEventPlayerState, which calls SetRoom with the room it gets back.
  if (!room || _localPlayers.contains(instanceId)) return;
  const auto player = room->GetLocalPlayer();  // who joined on another device has a streak already
  events::EventPlayerState& state = _localPlayers[instanceId] = player ? player->State : events::EventPlayerState();
  state.Score = std::max(state.Score, TiersWon(instanceId));
  // A player who is new to the room is sent even with 0 points; a known one only when the room has
  // fewer than were won, such as 1 against 3.
  if (!player || player->State.Score < state.Score) UpdateEventPlayerState(instanceId);
}

void DailyQuizService::RefreshRoom(const Id& instanceId) {
  // Takes in the whole list again, not this instance alone.
  if (RoomOf(instanceId)) UpdateEvents();
}

void DailyQuizService::UpdateEventPlayerState(const Id& instanceId) {
  const RoomPtr room = RoomOf(instanceId);
  if (!room) return Log::Error("Couldn't update player state, no room!");
  events::EventPlayerState& state = _localPlayers[instanceId];
  // Doubled braces stand for single ones in the format: 3 tiers give {"TiersWon":3}.
  state.CustomState = fmt::format(R"({{"TiersWon":{}}})", TiersWon(instanceId));
  room->UpdateMyPlayerState(state, {this, [this, instanceId](const multiplayer::CorvelResult<RoomPtr>& result) {
                                      if (!result.HasError() && result.Result()) SetRoom(instanceId, result.Result());
                                      // While the event runs, a failed update changes nothing
                                      // here: the local score stays ahead and goes out with the
                                      // next one.
                                      if (!result.HasError() || !HasEnded(instanceId)) return;
                                      // Otherwise TakeIn would compare the refreshed event with
                                      // this one and could refuse it for its lower score.
                                      _events.erase(instanceId);  // with a score that came too late
                                      VexmoEventMethods::Instance().RefreshRoom();
                                    }});
}

int DailyQuizService::GetCurrentTierNumber(const Id& instanceId) const {
  return GetNumCompletedTiers(Progress(), instanceId);
}

std::optional<DailyQuizTierConfig> DailyQuizService::GetCurrentTierConfig(const Id& instanceId) const {
  // Needed before AtOrLast, which has no last tier to fall back on in an empty list.
  if (GetTotalNumTiers() == 0) return std::nullopt;
  return solo::AtOrLast(_config->tiers, GetCurrentTierNumber(instanceId));
}

bool DailyQuizService::HasPlayedToday(const Id& instanceId) const {
  return GetHighestTriedTierToday(Progress(), instanceId) > 0;
}

bool DailyQuizService::IsFirstTryOnTierToday(const Id& instanceId) const {
  // Tries count from 1 and tiers from 0. With 2 tiers won and 2 tried, the third is new; once its
  // try is registered, 3 is above 2 and this turns false.
  return GetHighestTriedTierToday(Progress(), instanceId) <= GetCurrentTierNumber(instanceId);
}

void DailyQuizService::RegisterFirstTryOfTier(const Id& instanceId) {
  // The namespace is needed, as the method hides the function of the same name.
  quizzes::RegisterFirstTryOfTier(Progress(), instanceId);
  Save(true);
}

void DailyQuizService::RegisterVictory(const Id& instanceId, int startTier) {
  // startTier is the number from before the win. A run begun at tier 1 moves the number to 2, so a
  // repeated call with 1 stops here and grants nothing.
  if (GetCurrentTierNumber(instanceId) > startTier || !CanProgressToNewTier(instanceId)) return;
  // Counts once a day, whichever devices win it.
  const std::string tier = account::SourceOf(fmt::format("quiz {}/{}", instanceId, GetCurrentTierNumber(instanceId)),
                                             CommonHelper::GetCurrentServerTime());
  economy::ProgressionManager::Instance().GrantStar(tier);
  // Comes after the star's source, which names the tier by its number before the win, and before
  // the room's update, which sends the new count.
  RegisterWin(Progress(), instanceId);
  ++Progress().tiersWon[instanceId];
  if (HasJoinedRoom(instanceId)) {
    const auto event = GetEventData(instanceId);
    events::EventBackend().UpdateRoom(*event);  // with what another device has won since
    const int max = GetCurrentMaxScore(instanceId);
    int& score = _localPlayers[instanceId].Score;
    // The win is added to the higher of both scores: 4 here and 5 in the event give 6, if the
    // maximum allows it.
    score = std::min(std::max(score, event->GetScoreForEvent()) + 1, max);
    // With all points that are possible by now, no tier can be left today, even if some were won
    // elsewhere. The number jumps to the end, and CanProgressToNewTier turns false.
    if (score == max) Progress().tier = GetTiersAndBonusTiers();
    UpdateEventPlayerState(instanceId);
  }
  // Comes after the changes to the progress above, so one save holds them all.
  _userState->Save(true, tier);
  // Does nothing if there is a room. Otherwise SetRoom later takes the score from TiersWon, so the
  // point of this win isn't lost.
  JoinRoom(instanceId);
  tracking::AttributionEventTracking::TrackPlayedDailyQuiz();
}

DateTime DailyQuizService::GetLocalTimeForNextTierReset() {
  // Midnight after the current server time, whatever the device's clock says.
  return CommonHelper::GetCurrentServerTime().Date().AddDays(1);
}

int DailyQuizService::GetCurrentFreeRetries() const {
  return _freeTries ? _freeTries->GetFreeTries() : Progress().freeTriesSpent;
}

bool DailyQuizService::RegisterUse() {
  // Before Initialize has made the controller, no try can be used either.
  if (!_freeTries || GetCurrentFreeRetries() < 1) return false;
  _freeTries->RegisterFreeTryUse();
  return true;
}

bool DailyQuizService::HasTierUnderWay() const {
  // A win is registered after its try, so lastWin is then the later one and the tier is closed,
  // even while isOnARun is still set.
  return _config && Progress().isOnARun && Progress().lastFirstTry > Progress().lastWin;
}

void DailyQuizService::SetIsOnARun(bool isOnARun, bool updateServer) {
  // Saves only when the value changes.
  if (std::exchange(Progress().isOnARun, isOnARun) != isOnARun) Save(updateServer);
}

int DailyQuizService::GetCurrentWinStreak(const Id& instanceId) const {
  const auto found = _localPlayers.find(instanceId);
  return found == _localPlayers.end() ? 0 : found->second.Score;
}

int DailyQuizService::GetCurrentTotalWinStreak() const {
  return economy::ProgressionManager::Instance().CurrentWinStreak();
}

int DailyQuizService::GetCurrentMaxScore(const Id& instanceId) const {
  const auto event = GetEventData(instanceId);
  if (!event) return 0;
  const TimeSpan run =
      std::min(CommonHelper::GetCurrentServerTime(), event->EndTimeUtc()) - event->GetAdjustedStartDateTime();
  // A day that has begun counts in full: 1.2 days with 5 tiers make 2 times 5, so 10. Well before
  // the start this can be negative, which StreakCap raises to 0.
  return int(std::ceil(float(run.TotalDays()))) * GetTiersAndBonusTiers();
}

party::LeaderboardParticipants DailyQuizService::GetAllParticipantsSorted(const Id& instanceId) const {
  const RoomPtr room = RoomOf(instanceId);
  if (!room) return {};
  const int max = GetCurrentMaxScore(instanceId);
  party::LeaderboardParticipants participants;
  for (const auto& participant : room->GetParticipants()) {
    // Written through the pointer, so others who hold this participant see the lowered score too.
    participant->State.Score = std::min(participant->State.Score, max);
    participants.push_back(participant);
  }
  return party::Standings::Sorted(std::move(participants));
}

int DailyQuizService::GetPositionOfLocalPlayer(const Id& instanceId) const {
  // Uses the limited scores, so points above the maximum don't bring a better place.
  return party::Standings::OwnPlace(GetAllParticipantsSorted(instanceId));
}

const Register<DailyQuizService> registered;

}  // namespace vexmo::quizzes
