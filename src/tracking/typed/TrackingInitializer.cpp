/*
 * Keeps TrackingApi supplied with a parameter source and runs the ping loop. Start installs a
 * source before anybody has logged in and listens for login and logout. A login waits for the next
 * settings update, which sets the interval, installs a source that reports it and starts the loop;
 * a logout stops the loop. _pingInterval links the two sides: a source copies it, while the loop
 * reads it anew after each ping.
 */
#include "tracking/typed/TrackingInitializer.h"

#include "backend/HubModules.h"
#include "engine/core/Random.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::tracking {

namespace {

struct TrackingSettings {
  int PingInterval = TrackingInitializer::DefaultPingInterval;

  static constexpr auto Fields() { return FieldTable(Field("PingInterval", &TrackingSettings::PingInterval)); }
};

// Precondition: the hub has its CommonMethods module, which leads to the event.
Event<const backend::SettingsData&>& SettingsUpdates() {
  return backend::FindModule<backend::CommonMethods>()->SettingsData().OnUpdated;
}

}  // namespace

void TrackingInitializer::Start() {
  InstallProvider();
  _userMethods->OnLoginSuccess.Add({this, &TrackingInitializer::OnLogin});
  _userMethods->OnLogoutCompleted.Add({this, &TrackingInitializer::OnLogout});
}

void TrackingInitializer::InstallProvider() {
  // A source copies the interval when it is built, so a changed interval needs a new one. The old
  // source lives on for as long as somebody still holds it.
  _trackingParameters = std::make_shared<TrackingParameters>(*_userData, _pingInterval);
  TrackingApi::SetTrackingParameters(_trackingParameters);
}

void TrackingInitializer::OnLogin(const backend::LoginResult&) {
  InstallProvider();
  // Removing first keeps a second login, with no settings in between, from subscribing twice.
  SettingsUpdates().Remove({this, &TrackingInitializer::OnSettingsReceived});
  SettingsUpdates().Add({this, &TrackingInitializer::OnSettingsReceived});
}

void TrackingInitializer::OnLogout() {
  StopRoutines();
  InstallProvider();
}

void TrackingInitializer::OnSettingsReceived(const backend::SettingsData&) {
  // Unsubscribes, so that only the first update after a login sets the interval; later ones do not
  // restart the loop.
  SettingsUpdates().Remove({this, &TrackingInitializer::OnSettingsReceived});
  // Ends an earlier loop, else two would ping side by side.
  StopRoutines();
  const int interval = backend::ClientProperty<TrackingSettings>("TrackingSettings").PingInterval;
  _pingInterval = interval >= 1 ? interval : DefaultPingInterval;  // else it would ping in every frame
  InstallProvider();
  // Only the first delay is random, which spreads the pings of clients that start together; after
  // it the full interval applies.
  StartRoutine(SchedulePing(Random::Whole(_pingInterval)));
}

Routine TrackingInitializer::SchedulePing(int interval) {
  for (;; interval = _pingInterval) {
    co_await RealSeconds(interval);
    TrackingApi::Trackping();
  }
}

void TrackingInitializer::DebugPing() const {
  if (!_trackingParameters) return;
  const TrackingParameters& source = *_trackingParameters;
  const auto log = [](std::string_view label, const auto& value) {
    Log::Information("[TrackingDebug] {} {}", label, connector::TrackText(value).value_or(""));
  };
  log("Core Level:", source.GetCore_level());
  log("Game id:", source.GetGame_id());
  log("Game mode tier1:", source.GetGame_mode_tier1());
  log("Game mode tier2:", source.GetGame_mode_tier2());
  log("Location:", source.GetLocation());
  log("Ping interval:", source.GetPing_interval());
  log("Primary currency balance:", source.GetPrimary_currency_balance());
  log("Secondary currency balance:", source.GetSecondary_currency_balance());
  log("Energy currency balance", source.GetEnergy_currency_balance());
  log("Progress:", source.GetProgression());
  log("Room id:", source.GetRoom_id());
  log("Round id:", source.GetRound_id());
  log("Skill:", source.GetSkill());
  log("XP:", source.GetXp());
  log("Global happening start ts:", source.GetGlobal_happening_start_ts());
  log("Global happening type:", source.GetGlobal_happening_type());
  log("Happening leaderboard pos:", source.GetHappening_leaderboard_position());
  log("Happening start ts:", source.GetHappening_start_ts());
  log("Happening tier1 id:", source.GetHappening_tier1_id());
  log("Happening tier2 id:", source.GetHappening_tier2_id());
  log("Happening type:", source.GetHappening_type_tier1() + " / " + source.GetHappening_type_tier2());
}

const Register<TrackingInitializer> registered;

}  // namespace vexmo::tracking
