/*
 * Checks values, gathers them into one payload and passes it to the backend's event module. The
 * AssertVariable overloads share Check, EvaluateEvent turns their results into a map, and LogEvent
 * asks DoTrackEvent before it sends. A broken rule doesn't hold an event back: the payload goes
 * out with the bad keys named in it.
 */
#include "tracking/events/TrackingMethods.h"

#include <fmt/ranges.h>

#include "backend/HubModules.h"
#include "backend/events/EventMethods.h"
#include "engine/core/Guarded.h"
#include "platform/Device.h"
#include "services/extensions/StringExtensions.h"
#include "tracking/events/LegacyTrackingSettingsMethods.h"

namespace vexmo::tracking {

namespace {

// All rules must hold, so an empty list accepts whatever comes. The text is kept either way, and
// dataValid carries the verdict on to EvaluateEvent.
template <class Rule, class Value>
TrackedVariable Check(std::string_view key, const std::vector<Rule>& rules, const Value& value) {
  const TrackedVariable variable{
      .key = std::string(key),
      .value = connector::TrackText(value),
      .dataValid = std::ranges::all_of(rules, [&](const Rule& rule) { return rule.Assert(value); })};
  if (!variable.dataValid)
    Log::Warning("Tracked variable {} contains invalid data: {}", key, variable.value.value_or(""));
  return variable;
}

// Reads the verdict back from the payload: a "dataValid" entry with the text "False" makes this an
// error line. Without that entry the event counts as valid.
void PrintToLog(std::string_view eventName, const connector::TrackVars& variables) {
  std::string payload;
  bool isValid = true;
  for (const auto& [key, value] : variables.BackingMap()) {
    payload += fmt::format("\"{}\" has value \"{}\". ", key, value.value_or(""));
    if (key == "dataValid" && value == "False") isValid = false;
  }
  Log::Write(
      isValid ? LogLevel::Information : LogLevel::Error,
      fmt::format(
          "<color=cyan>Tracking event {} sent</color>, and dataValid is: {}. Payload contained the following: {}",
          eventName, services::TrueOrFalse(isValid), payload));
}

}  // namespace

TrackedVariable TrackingMethods::AssertVariable(std::string_view key, const std::vector<StringAssertions>& rules,
                                                NullableText value) {
  return Check(key, rules, value);
}

TrackedVariable TrackingMethods::AssertVariable(std::string_view key, const std::vector<BoolAssertions>& rules,
                                                bool value) {
  return Check(key, rules, value);
}

TrackedVariable TrackingMethods::AssertVariable(std::string_view key, const std::vector<IntAssertions>& rules,
                                                int value) {
  return Check(key, rules, value);
}

TrackedVariable TrackingMethods::AssertVariable(std::string_view key, const std::vector<FloatAssertions>& rules,
                                                float value) {
  return Check(key, rules, value);
}

void TrackingMethods::EvaluateEvent(std::string_view eventName, const std::vector<TrackedVariable>& variables) {
  Guarded(eventName, [&] {
    connector::TrackVars map;
    std::vector<std::string_view> invalidKeys;
    for (const TrackedVariable& variable : variables) {
      map.Add(variable.key, variable.value);
      if (!variable.dataValid) invalidKeys.push_back(variable.key);
    }
    // Both marks are added just when a rule failed. If ad_class and ad_info are bad,
    // invalidVariables becomes "ad_class,ad_info".
    if (!invalidKeys.empty())
      map.Add("dataValid", false).Add("invalidVariables", fmt::to_string(fmt::join(invalidKeys, ",")));
    if (platform::Device::Get().IsDebugBuild()) map.Add("debugBuild", true);
    LogEvent(eventName, map);
  });
}

// Variables passed straight to this method get no validity marks, as EvaluateEvent adds those.
void TrackingMethods::LogEvent(std::string_view eventName, const connector::TrackVars& variables) {
  if (!DoTrackEvent(eventName))
    return Log::Information("Tracking event {} is disabled on Orvanne and will not be sent.", eventName);
  // Without the module the event is dropped with no log line.
  auto* events = backend::FindModule<backend::EventMethods>();
  if (!events) return;
  Guarded(eventName, [&] { PrintToLog(eventName, events->LogCustomEvent(std::string(eventName), variables)); });
}

bool TrackingMethods::DoTrackEvent(std::string_view eventName) {
  const auto* switches = Assets::Find<LegacyTrackingSettingsMethods>();
  // An event is sent unless a switch says otherwise: no asset or no entry means yes. The order
  // matters, because GetTrackingActive throws for a name without an entry.
  return !switches || !switches->HasTrackingSetting(eventName) || switches->GetTrackingActive(eventName);
}

}  // namespace vexmo::tracking
