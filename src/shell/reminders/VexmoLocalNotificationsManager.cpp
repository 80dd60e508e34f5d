/*
 * Schedules reminders when the application is paused, cancels them when it resumes, and reports
 * duels that have begun to wait. SetupNotifications answers the pause and goes through parties,
 * solo mode, event energy, daily quiz and game events, each of which turns the NotificationConfig
 * into delays in seconds. TellOfMoves answers finished room refreshes and compares the waiting
 * duels with the set kept from the time before. It posts to the device only while _isAway holds,
 * which SetupNotifications sets and ClearNotifications takes back. Listen connects all this and
 * runs again after a login.
 */
#include "shell/reminders/VexmoLocalNotificationsManager.h"

#include "account/LocalPlayer.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/result/RevealResultHelper.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "events/model/VexmoEventMethods.h"
#include "multiplayer/game/RefreshService.h"
#include "party/model/VexmoPartyMethods.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "services/device/ApplicationPauseListener.h"
#include "services/time/CommonHelper.h"
#include "shell/push/PushService.h"
#include "shell/push/TopicNames.h"
#include "shell/reminders/SimpleNotificationManager.h"
#include "shell/reminders/TurnNotice.h"
#include "solo/single/SingleModeService.h"

namespace vexmo::shell {

using services::ApplicationPauseListener;
using services::CommonHelper;
using services::Localisation;

namespace {

using Manager = VexmoLocalNotificationsManager;

// Fractions of a second are cut off. The name is filled into the title only; the message is used
// as it stands.
void Remind(double seconds, std::string_view titleTerm, std::string_view textTerm, const std::string& name = "") {
  SimpleNotificationManager::notify(int(seconds), FillIn(Localisation::Text(titleTerm), {name}),
                                    Localisation::Text(textTerm));
}

// Counts in whole minutes: with 90.7 minutes left and a lead of 30, the reminder comes in (90 -
// 30) * 60 = 3600 seconds. With 30 whole minutes or fewer left there is none.
void WarnBefore(TimeSpan left, int leadMinutes, std::string_view titleTerm, std::string_view textTerm) {
  if (const int minutes = int(left.TotalMinutes()); minutes > leadMinutes)
    Remind((minutes - leadMinutes) * 60.0, titleTerm, textTerm);
}

// The names of the parties that the player is in, by their end.
std::vector<std::pair<DateTime, std::vector<std::string>>> PlayedParties() {
  std::vector<std::pair<DateTime, std::vector<std::string>>> groups;
  const auto parties = party::VexmoPartyMethods::Instance().GetEvents();
  if (!parties) return groups;
  for (const auto& each : parties->activeEvents) {
    if (!each->UserHasPlayed()) continue;
    const DateTime end = each->GetAdjustedEndDateTime();
    auto group = std::ranges::find_if(groups, [&](const auto& other) { return other.first == end; });
    // The search has ended at end(), so the new group is appended. Parties with exactly the same
    // end share a group, and with it their reminders.
    if (group == groups.end()) group = groups.insert(group, {end, {}});
    group->second.push_back(each->GetEventName());
  }
  return groups;
}

// Plans up to two reminders for each group of parties: one before their common end and one after
// it.
void ScheduleArenaNotifications(const NotificationConfig& config) {
  for (const auto& [end, parties] : PlayedParties()) {
    const std::string names = Manager::EventsNameFromList(parties);
    if (names.empty()) continue;
    const bool isOne = parties.size() == 1;
    const double left = (end - CommonHelper::GetCurrentServerTime()).TotalSeconds();
    // Picks a random number of whole minutes around the given one and returns seconds: 60 minutes
    // with a spread of 10 give between 3000 and 4200.
    const auto spread = [](int minutes, int by) { return 60 * Random::Whole(minutes - by, minutes + by); };

    const double warning = left - spread(config.warnPartyEventEndMinutes, config.warnPartyEventEndDiff);
    // A warning that would come within the mute time is left out. The message about the end below
    // isn't bound to this limit.
    if (warning > config.lowPrioMuteSec)
      Remind(warning, isOne ? "push_party_ending_header_one" : "push_party_ending_header_many",
             "push_party_ending_message", names);
    Remind(left + spread(config.partyEventHasEndedMinutes, config.partyEventHasEndedDiff),
           isOne ? "push_party_ended_header_one" : "push_party_ended_header_many", "push_party_ended_message", names);
  }
}

void ScheduleSoloNotifications(const NotificationConfig& config) {
  auto& solo = solo::SingleModeService::Instance();
  if (!solo.IsEnabledAndOngoing()) return;
  // Only a refill that takes longer than the mute time is worth a reminder.
  if (auto& tries = solo.FreeTriesController(); tries.IsReplenishing())
    if (const int seconds = tries.GetTimeUntilFullReplenish(); seconds > config.lowPrioMuteSec)
      Remind(seconds, "push_solo_energy_refilled_title", "push_solo_energy_refilled_body");

  const TimeSpan left = solo.GetEventTimeLeft();
  WarnBefore(left, config.warnSoloEventEndMinutes, "push_solo_ending_title", "push_solo_ending_body");

  if (!solo.SeenSingleMode()) return;  // the last level was somebody else's on this device
  // LastActive is measured against the local clock, unlike the server time used for parties and
  // the quiz.
  const TimeSpan away =
      Clock::LocalNow() - DateTime::FromPacked(solo.SingleModeLocalDataWrapper().LocalData.LastActive);
  if (away.TotalMinutes() >= config.reactivateSoloAfterHours * 60.0 + config.lowPrioMuteSec / 60) return;
  // Counts from the last activity, not from now: with 24 hours set and 2 hours away, 86400 - 7200
  // = 79200 seconds remain. The reminder is dropped if the solo event ends before then.
  const double seconds = config.reactivateSoloAfterHours * 3600.0 - std::trunc(away.TotalSeconds());
  if (left.TotalSeconds() > seconds) Remind(seconds, "push_solo_reactivate_title", "push_solo_reactivate_body");
}

void ScheduleEventEnergyNotifications(const NotificationConfig& config) {
  if (!config.vuduredEnergyFullEnabled) return;
  // Events are handled one by one, so several full energies give several reminders, each with the
  // event's name in its title.
  for (const auto& energy : events::VexmoEventMethods::Instance().GetEnergyControllersForActiveEvents())
    if (energy.IsCharging() && energy.GetTimeUntilFullReplenish() > config.lowPrioMuteSec)
      Remind(energy.GetTimeUntilFullReplenish(), "push_event_energy_refilled_title", "push_event_energy_refilled_body",
             Localisation::Text(energy.GetAssociatedEventName()));
}

void ScheduleDailyQuizNotifications(const NotificationConfig& config) {
  const auto& quiz = quizzes::DailyQuizService::Instance();
  if (!quiz.IsEnabledAndOngoing()) return;
  const DateTime now = CommonHelper::GetCurrentServerTime();
  for (const auto& event : events::VexmoEventMethods::Instance().GetEvents()) {
    if (!event->CustomData().IsDailyQuiz() || event->GetEventState() != ui::EventState::Active || !event->RoomIsSet())
      continue;
    const std::string& instance = event->GetHappeningsInstanceId();
    // Only a streak of at least one day that today's quiz hasn't yet prolonged can be lost. The
    // day ends at midnight by the server: at 20:00 with a lead of 120 minutes, 240 are left and
    // the reminder comes in 7200 seconds, at 22:00.
    if (quiz.GetCurrentWinStreak(instance) >= 1 && !quiz.HasPlayedToday(instance))
      WarnBefore(now.Date().AddDays(1) - now, config.warnDailyQuizStreakBeforeResetMinutes,
                 "push_dailyquiz_streak_ending_title", "push_dailyquiz_streak_ending_body");
  }
}

// Of those that the player takes part in.
void ScheduleGameEventNotifications(const NotificationConfig& config) {
  // Zero or less switches these reminders off.
  if (config.warnGameEventEndMinutes <= 0) return;
  for (const auto& event : events::VexmoEventMethods::Instance().GetEvents()) {
    if (event->CustomData().IsDailyQuiz() || event->GetEventState() != ui::EventState::Active || !event->RoomIsSet())
      continue;
    const double seconds = event->GetRemaining().TotalSeconds() - config.warnGameEventEndMinutes * 60.0;
    // An event already within the lead time gets no reminder, and one just short of it gets at
    // least five seconds: 2 seconds become 5.
    if (seconds > 0)
      Remind(std::max(seconds, 5.0), "event_ending_named", "event_ending_push_body", event->GetDisplayName());
  }
}

bool WantsNotices() { return account::PrivateState().Settings().pushNotificationsEnabled; }

// An opponent has left the next move to the player, or has ended the duel meanwhile.
bool IsWaiting(const multiplayer::IRoom& room) {
  using duel::Duel;
  // A playable duel that has no opponent yet doesn't wait for the player, whoever's turn it is.
  if (Duel::CanBePlayed(room)) return Duel::HasOpponent(room) && Duel::IsLocalUserTurn(room);
  return Duel::GetGameStatus(room) == duel::ClassicGameStatusEnum::Finished &&
         !duel::RevealResultHelper::ResultIsRevealed(room.Id);
}

std::vector<multiplayer::RoomPtr> WaitingDuels() {
  auto duels = duel::ClassicRefreshResultExtensions::GetAllClassicRooms(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult());
  std::erase_if(duels, [](const auto& room) { return !IsWaiting(*room); });
  return duels;
}

}  // namespace

// One name is returned as it is, two are filled into a text, and from three on only their number
// appears. An empty list gives an empty string, at which ScheduleArenaNotifications skips the
// group.
std::string Manager::EventsNameFromList(const std::vector<std::string>& names) {
  if (names.size() < 2) return names.empty() ? "" : names.front();
  if (names.size() == 2) return FillIn(Localisation::Text("push_party_names_two"), names);
  return FillIn(Localisation::Text("push_party_names_many"), {std::to_string(names.size())});
}

void Manager::Start() {
  SimpleNotificationManager::init();
  Listen();
  _userMethods->OnLoginSuccess.Add(
      {this, [this](const backend::LoginResult&) { Listen(); }});  // a logout ends all listening
}

void Manager::Listen() {
  ClearNotifications();  // the return from a logout in the background wasn't heard
  // Forgets the duels from before the login, so that the next TellOfMoves only records what waits
  // and reports nothing.
  _waitingDuels.reset();
  // Listen can run more than once. Removing each handler before adding it keeps it from being
  // called twice for one event.
  ApplicationPauseListener::OnPauseEvent().Remove({this, &Manager::SetupNotifications});
  ApplicationPauseListener::OnPauseEvent().Add({this, &Manager::SetupNotifications});
  ApplicationPauseListener::OnResumeEvent().Remove({this, &Manager::ClearNotifications});
  ApplicationPauseListener::OnResumeEvent().Add({this, &Manager::ClearNotifications});
  services::Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do({this, &Manager::TellOfMoves});
  TellOfMoves({});  // what waits already is no news
}

void Manager::SetupNotifications() {
  // Set before the early returns, because TellOfMoves needs to know of the absence even when no
  // reminder is scheduled.
  _isAway = true;
  if (!WantsNotices()) return;
  const auto config = PushService::Config();
  if (!config) return Log::Warning("Notification config not yet received, local notifications not scheduled.");
  const auto& topics = PushService::Instance().Topics();
  // As long as the topics aren't known, each counts as wanted. Solo mode, event energy and game
  // events don't ask for a topic.
  const auto wants = [&](const std::string& topic) { return !topics || topics->IsListeningToTopic(topic); };
  if (wants(TopicNames::GetArenaCategoriesTopic())) ScheduleArenaNotifications(*config);
  ScheduleSoloNotifications(*config);
  ScheduleEventEnergyNotifications(*config);
  if (wants(TopicNames::GetDailyQuizTopic())) ScheduleDailyQuizNotifications(*config);
  ScheduleGameEventNotifications(*config);
}

void Manager::TellOfMoves(const multiplayer::RefreshRoomsCompleted&) {
  // Before the rooms have come every duel would seem to begin its wait.
  if (multiplayer::RefreshService::Instance().LastSuccessfulRefreshResult() == DateTime()) return;
  auto duels = WaitingDuels();
  std::set<std::string> waiting;
  for (const auto& room : duels) waiting.insert(room->Id);
  // The set is replaced as a whole, so a duel that stops waiting and later waits again is news
  // once more. With A and B before and B and C now, only C is told.
  const auto before = std::exchange(_waitingDuels, std::move(waiting));
  // Without an earlier set all duels are dropped, which makes the first look after Listen a silent
  // one.
  std::erase_if(duels, [&](const auto& room) { return !before || before->contains(room->Id); });
  if (duels.empty()) return;
  // The two ways of telling don't exclude each other: an application that is away but not hidden
  // tries the home page and also posts to the device.
  if (!_isHidden) TurnNotice::TryShow(*_notice, duels);
  if (!_isAway || !WantsNotices()) return;
  for (const auto& room : duels)
    SimpleNotificationManager::notify(0, duel::Duel::GetOpponentName(*room), TurnNotice::TextFor(*room));
}

// Serves as the resume handler and as the first step of Listen. From here on TellOfMoves keeps off
// the device until the next pause.
void Manager::ClearNotifications() {
  _isAway = false;
  SimpleNotificationManager::clearNotifications();
}

const Register<Manager> registered;

}  // namespace vexmo::shell
