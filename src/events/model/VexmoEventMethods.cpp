/*
 * Turns happenings and the player's rooms into the current list of events. A settings request
 * leads to TryGetHappenings, which passes on the stored happenings and then the fresh ones;
 * refreshed rooms arrive through OnRoomsReceived. Both paths meet in TryGetRooms and GotData,
 * which builds once configs, rooms and settings are all there and then raises EventsUpdated.
 * Rooms, events and the time of the last build are kept between calls and dropped at logout. While
 * the screen reader is on, both paths stop early.
 */
#include "events/model/VexmoEventMethods.h"

#include "events/global/GlobalLeaderboard.h"
#include "events/model/EventBackend.h"
#include "multiplayer/game/RefreshService.h"
#include "platform/ScreenReader.h"
#include "services/bus/Broadcaster.h"
#include "services/core/VersionUtil.h"
#include "services/language/VXLanguageHelper.h"
#include "services/time/CommonHelper.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::events {

using backend::HappeningData;
using multiplayer::RefreshRoomsCompleted;
using multiplayer::RefreshService;
using services::Broadcaster;
using tracking::CrashReportModule;

namespace {

// Holds back builds that aren't forced, such as those after a refresh of the rooms.
constexpr double SecondsBetweenBuilds = 30;
constexpr double DaysAhead = 2;

// Gives nothing for another room template, an unsuitable version or JSON that can't be read.
// Errors end here, so one bad happening doesn't cost the others.
std::optional<EventConfig> ReadConfig(const HappeningData& happening) {
  if (happening.RoomTemplateName != "EventGameRoom" && happening.RoomTemplateName != "event_game_room_template")
    return std::nullopt;
  try {
    auto customData = FromText<EventCustomJsonData>(happening.CustomJson, happening.Name);
    if (services::VersionUtil::IsValidVersion(customData.MinVersion))
      return EventConfig{happening, std::move(customData)};
  } catch (const std::exception& error) {
    Log::Warning("The event {} is left out: {}", happening.Name, error.what());
    CrashReportModule::LogException(error);
  }
  return std::nullopt;
}

bool IsOffered(const EventCustomJsonData& customData, const HappeningData& happening) {
  if (customData.SupportsLocale()) return true;
  Log::Information("{} not supported in Event:{}", services::VXLanguageHelper::GetCurrentLocale(), happening.Name);
  return false;
}

// An upcoming event isn't shown, since IsUnclaimed is false outside the claim period.
bool IsToShow(const EventData& event) {
  return event.GetEventState() == EventState::Active ? event.SupportsLocale() : event.IsUnclaimed();
}

// In the claim period a room with an unclaimed score above 0 goes first, whatever its locale or
// league. The "-" after the instance id keeps 12 from matching 123-en_GB.
std::shared_ptr<EventRoom> FindRoom(const EventData& event, const VexmoEventMethods::Rooms& rooms) {
  // Players of one language share a room, but what was won in another is claimed in this one.
  if (event.GetEventState() == EventState::ClaimPeriod)
    for (const auto& room : rooms)
      if (room->GetEventId().value_or("").starts_with(event.GetHappeningsInstanceId() + "-"))
        if (const auto player = room->GetLocalPlayer(); player && !player->State.Claimed && player->State.Score > 0)
          return room;
  // The event has no room yet, so passing the candidate makes its own league part of the id it is
  // compared with.
  for (const auto& room : rooms)
    if (room->GetEventId() == event.GetNamespacedEventId(room.get())) return room;
  return nullptr;
}

}  // namespace

VexmoEventMethods& VexmoEventMethods::Instance() { return Assets::Named<VexmoEventMethods>("VexmoEventMethods"); }

EventList VexmoEventMethods::GetEventsToShow() const {
  EventList events = GetEvents();
  std::erase_if(events, [](const auto& event) { return !IsToShow(*event); });
  return events;
}

std::vector<EnergyController> VexmoEventMethods::GetEnergyControllersForActiveEvents() const {
  std::vector<EnergyController> controllers;
  for (const auto& event : GetEvents()) {
    if (!event->SupportsLocale() || event->GetEventState() != EventState::Active) continue;
    if (!event->RoomIsSet() || event->CustomData().IsDailyQuiz()) continue;
    // Points at the config but shares ownership of the event, so the config lives as long as a
    // controller holds it.
    const std::shared_ptr<const MetaConfig> config(event, &event->CustomData().MetaConfig);
    const auto state = event->State();
    // A player who has a room but hasn't sent a state starts from the default one.
    controllers.emplace_back(nullptr, config, state ? state : std::make_shared<EventPlayerState>(),
                             event->GetEventName());
  }
  return controllers;
}

Promise<std::shared_ptr<EventRoom>> VexmoEventMethods::JoinEvent(const EventData& event) const {
  return EventBackend::JoinEvent(event);
}

// Rebuilds at once from the rooms at hand, then asks for new ones. The time is reset after the
// build, which has just set it; otherwise the build for the new rooms could be held back for up to
// 30 seconds.
void VexmoEventMethods::RefreshRoom() {
  TryGetRooms(true);
  _lastRefresh.reset();
  RefreshService::Instance().Refresh(true);
}

void VexmoEventMethods::OnLogin(const backend::LoginResult&) {
  // Removes earlier subscriptions first, so that a second login without a logout doesn't leave
  // each handler registered twice.
  StopListening();
  platform::ScreenReader::Get().ModeChanged.Add({this, &VexmoEventMethods::OnReaderSwitched});
  Broadcaster::Subscribe<RefreshRoomsCompleted>().Do({this, &VexmoEventMethods::OnRoomsReceived});
  QueueExecutor().ListenToRequests<connector::RequestSettings>({this, &VexmoEventMethods::TryGetHappenings});
}

void VexmoEventMethods::OnLogout(bool) {
  StopListening();
  _lastRefresh.reset();
  // GotData builds nothing until the rooms are there again.
  _rooms.reset();
  _events.reset();
  GlobalLeaderboard::ClearCache();
}

void VexmoEventMethods::StopListening() {
  // A build still waiting would otherwise run after the logout.
  _heldBack.Cancel();
  platform::ScreenReader::Get().ModeChanged.Remove({this, &VexmoEventMethods::OnReaderSwitched});
  Broadcaster::Unsubscribe(this, &VexmoEventMethods::OnRoomsReceived);
  QueueExecutor().UnsubscribeFromRequests<connector::RequestSettings>({this, &VexmoEventMethods::TryGetHappenings});
}

// Events can't be played with the screen reader.
void VexmoEventMethods::OnReaderSwitched(bool isOn) {
  if (!isOn) TryGetHappenings({});
}

void VexmoEventMethods::TryGetHappenings(const connector::Settings&) {
  if (platform::ScreenReader::Get().IsEnabled()) return;
  // Stored happenings give a list before the server answers, and they stay if the request fails.
  if (const auto stored = _happeningsMethods->PersistedData().Get()) ProcessHappeningsData(*stored);
  _happeningsMethods->RequestListHappenings(services::CommonHelper::Today(), TimeSpan::FromDays(DaysAhead), true)
      .Then(this, [this](const std::vector<HappeningData>& happenings) { ProcessHappeningsData(happenings); })
      .Catch([](const std::exception& error) { Log::Warning("The events stay as they were: {}", error.what()); });
}

void VexmoEventMethods::ProcessHappeningsData(const std::vector<HappeningData>& happenings) {
  // An empty list isn't the same as none: GotData goes on with it and publishes a list without
  // events.
  _happeningConfigs.emplace();
  for (const HappeningData& happening : happenings)
    if (auto config = ReadConfig(happening)) _happeningConfigs->push_back(std::move(*config));
  TryGetRooms(true);
}

void VexmoEventMethods::OnRoomsReceived(const RefreshRoomsCompleted&) {
  Log::Information("Received rooms!");
  TryGetRooms(false);
}

void VexmoEventMethods::TryGetRooms(bool force) {
  if (platform::ScreenReader::Get().IsEnabled()) return;
  // A default time means that no refresh has come in yet; the rooms are then left as they are.
  if (RefreshService::Instance().LastRefreshResult() != DateTime()) _rooms = EventBackend().GetConnectedRooms();
  GotData(force);
}

void VexmoEventMethods::GotData(bool force) {
  // The three arrive in no fixed order. Whichever comes last gets past this line.
  if (!_happeningConfigs || !_rooms || !_settingsData->IsSet()) return;
  // With a last build at 100 seconds and now at 112, 18 are left. Zero or less means that the wait
  // is over.
  const double early = _lastRefresh ? *_lastRefresh + SecondsBetweenBuilds - Clock::SinceStart() : 0;
  _heldBack.Cancel();
  if (!force && _events && early > 0) {
    // Cancelling above leaves one waiting call at most, however many refreshes come. It goes
    // through TryGetRooms to pick up the newest rooms, and is forced so that it isn't put off
    // again.
    _heldBack = DelayedCall::After(early, {this, [this] { TryGetRooms(true); }});
    return;
  }
  EventList events;
  // The try stands inside the loop, so an event that throws is reported and the rest are still
  // built.
  for (const EventConfig& config : *_happeningConfigs) try {
      if (auto event = BuildEvent(config)) events.push_back(std::move(event));
    } catch (const std::exception& error) {
      DescribeForCrashReport(config);
      CrashReportModule::LogException(error);
    }
  // The list and the time are in place before anyone is told, so listeners to EventsUpdated find
  // the new events.
  _events = std::move(events);
  _lastRefresh = Clock::SinceStart();
  services::StateVersion::Raise();
  EventsUpdated();
}

std::shared_ptr<EventData> VexmoEventMethods::BuildEvent(const EventConfig& config) const {
  if (!IsOffered(config.eventCustomData, config.happeningData)) return nullptr;
  const auto event = std::make_shared<EventData>(config);
  // A client property may have replaced the locales too.
  if (!IsOffered(event->CustomData(), config.happeningData)) return nullptr;
  // Comes after the constructor because FindRoom needs the final settings to work out the event's
  // id.
  event->SetRoom(FindRoom(*event, *_rooms));
  return event;
}

void VexmoEventMethods::DescribeForCrashReport(const EventConfig& config) const {
  const EventCustomJsonData& customData = config.eventCustomData;
  CrashReportModule::Log("happeningData: " + config.happeningData.Name);
  CrashReportModule::Log("eventCustomData: " + (customData.NameKey.empty() ? "null" : customData.NameKey));
  if (!customData.UseAppSettings) return CrashReportModule::Log("- UseAppSettings: false");

  const std::string& key = customData.ClientGameSettingsKey;
  // Read afresh, since the config still holds the happening's own settings and not the
  // replacement.
  const auto parsed = AppSettingsConfig::Read(key).EventCustom;
  CrashReportModule::Log("- UseAppSettings: " + key);
  CrashReportModule::Log(fmt::format("- AppSettingExists: {}", _settingsData->HasClientProperty(key)));
  CrashReportModule::Log("- AppSettingParsed: " + (parsed ? parsed->TrackingName : "null"));
}

const Register<VexmoEventMethods> registered;

}  // namespace vexmo::events
