/*
 * Reports milestones to the attribution service and, under a prefixed name, to analytics. The
 * public functions hand a name to TrackEvent, which sends it at once or, before SetStarted, keeps
 * it in a backlog that a waiting routine empties. Counted milestones go through Count, which
 * raises a saved counter; the result is compared with one exact number, so a milestone fires only
 * on the call that reaches it. Some also depend on the days since the first launch.
 */
#include "tracking/AttributionEventTracking.h"

#include "engine/core/Log.h"
#include "platform/Attribution.h"
#include "services/routines/RoutineRunner.h"
#include "services/time/CommonHelper.h"
#include "tracking/attribution/AttributionTokens.h"
#include "tracking/attribution/TrackingMemory.h"
#include "tracking/wrappers/AnalyticsWrapper.h"

namespace vexmo::tracking {

using services::CommonHelper;

namespace {

struct AttributionState {
  TrackingMemory memory;
  std::vector<std::string> backlog;
  bool isStarted = false;
};
AttributionState& SharedAttribution() { return ProcessWide<AttributionState>(); }

// The analytics name gets a prefix: "app_open" is logged there as "f_app_open".
void Send(const std::string& milestone) {
  platform::Attribution::Get().TrackEvent(AttributionTokens::Instance().Of(milestone));
  AnalyticsWrapper::LogEvent("f_" + milestone);
  Log::Information("<color=cyan>[AttributionEventTracking Android]</color> {} - ", milestone);
}

Routine SendBacklog() {
  Log::Information("SendBacklog soon");
  // TrackEvent pushes its milestone only after starting this routine, so the wait lets the push
  // come first.
  co_await NextFrame();
  Log::Information("SendBacklog pending");
  Until isStarted([] { return SharedAttribution().isStarted; });
  co_await isStarted;
  // The exchange empties the backlog before the first send.
  for (const std::string& milestone : std::exchange(SharedAttribution().backlog, {})) Send(milestone);
  Log::Information("SendBacklog done");
}

void TrackEvent(const std::string& milestone) {
  if (SharedAttribution().isStarted) return Send(milestone);
  Log::Warning("TrackEvent called before starting, postponing!");
  // Only the first postponed milestone finds the backlog empty, so one routine serves them all.
  // The test must stay ahead of the push.
  if (SharedAttribution().backlog.empty()) services::RoutineRunner::Run(SendBacklog());
  SharedAttribution().backlog.push_back(milestone);
}

TrackingMemory& Memory() {
  SharedAttribution().memory.Load();
  return SharedAttribution().memory;
}

// Sends nothing without a stored first launch, or once maxDays full days have passed.
void TrackUntilDay(int maxDays, const std::string& milestone) {
  const auto firstLaunch = Memory().FirstLaunchTime.Date();
  if (firstLaunch && CommonHelper::GetCurrentServerTime() - *firstLaunch < TimeSpan::FromDays(maxDays))
    TrackEvent(milestone);
}

// Answers the new count.
int Count(int TrackingMemory::*counter) {
  const int count = ++(Memory().*counter);
  Memory().Save();
  return count;
}

}  // namespace

void AttributionEventTracking::TrackFirstLaunch() {
  TrackEvent("first_launch");
  // TrackUntilDay measures from this date.
  Memory().FirstLaunchTime.SetDate(CommonHelper::GetCurrentServerTime());
  Memory().Save();
}

void AttributionEventTracking::TrackAppOpen() {
  TrackEvent("app_open");
  const int starts = Count(&TrackingMemory::AppStarts);
  // A tenth start after the seven days sends nothing, and the eleventh doesn't make up for it.
  if (starts == 10) TrackUntilDay(7, "sessions_10");
  if (starts == 25) TrackUntilDay(7, "sessions_25");
}

void AttributionEventTracking::TrackWatchRewardedVideo() {
  TrackEvent("watch_video");
  if (Count(&TrackingMemory::VideosWatched) == 3) TrackEvent("three_watch_video");
}

void AttributionEventTracking::TrackAdClicked() { TrackEvent("ad_clicked"); }
void AttributionEventTracking::TrackRoundsPlayed() { TrackEvent("rounds_played"); }

void AttributionEventTracking::TrackClassicRoundFinished() {
  if (Count(&TrackingMemory::RoundsPlayed) == 20) TrackEvent("twenty_rounds_played");
}

void AttributionEventTracking::TrackPlayedAnyGameMode() {
  if (Count(&TrackingMemory::PlayedAnyGameMode) == 5) TrackUntilDay(1, "played_five_games_day0");
}

void AttributionEventTracking::TrackPartyLevelUp() {
  if (Count(&TrackingMemory::PartyLevelUps) == 2) TrackEvent("reached_party_level_three");
}

void AttributionEventTracking::TrackTicketSpent() {
  const int spendings = Count(&TrackingMemory::TicketsSpent);
  if (spendings == 7) TrackEvent("spent_seven_tickets");
  if (spendings == 20) TrackEvent("spent_twenty_tickets");
}

void AttributionEventTracking::TrackPlayedDailyQuiz() {
  // The counter grows by one a call, so the third call sends.
  if (Count(&TrackingMemory::DailyQuizTotalStarsCollected) == 3) TrackEvent("star_streak_collected_three_stars");
}

void AttributionEventTracking::TrackPlayedSoloMode() {
  if (Count(&TrackingMemory::PlayedSoloMode) == 1) TrackEvent("played_solo_mode");
}

void AttributionEventTracking::TrackSoloModeContinueButton() {
  TrackEvent("solo_mode_continue_button");
  Count(&TrackingMemory::SoloModeContinueButton);
}

// SendBacklog polls this flag through its condition.
void AttributionEventTracking::SetStarted() { SharedAttribution().isStarted = true; }

}  // namespace vexmo::tracking
