/*
 * Carries a typed event from its checked variables to the upload. EvaluateAndSubmitEvent gathers
 * the variables, hashes them and adds marks for invalid data, schema version and debug build. It
 * passes the result to SubmitEvent, which asks ShouldTrackEvent and hands the event to the
 * EventMethods module. DebugEvent then logs what that module returned. No state is kept here
 * between events.
 */
#include "tracking/typed/TrackingMethods.h"

#include <fmt/ranges.h>

#include "backend/HubModules.h"
#include "backend/events/EventMethods.h"
#include "engine/core/Encoding.h"
#include "engine/core/Log.h"
#include "engine/data/Hashes.h"
#include "platform/Device.h"
#include "tracking/typed/TrackingSettingsMethods.h"
#include "tracking/typed/schema/TrackingVersion.h"

namespace vexmo::tracking::typed {

namespace {

// 128 bits that start at zero and take in text after text, so that their order counts.
class CoreHash {
 public:
  // Hashes the 16 bytes so far together with the new text and cuts the result to 16 again. The
  // borders between texts count as well: "ab" then "c" differs from "a" then "bc".
  void Append(const std::string& text) { _bytes = Sha1(_bytes + text).substr(0, Length); }
  std::string ToString() const { return ToHex(_bytes); }

 private:
  static constexpr size_t Length = 16;
  std::string _bytes = std::string(Length, '\0');
};

}  // namespace

TrackingMethods::Variable TrackingMethods::AssertVariable(std::string_view key,
                                                          const std::vector<StringAssertions>& assertions,
                                                          std::string_view value) {
  return value.empty() ? std::nullopt : Check(key, assertions, value);
}

// Marks rather than drops: the value stays as it was and is still sent, and the cleared flag later
// puts the key on the list of invalid ones.
TrackedVariable TrackingMethods::Invalid(TrackedVariable variable) {
  Log::Warning("Tracked variable {} contains invalid data: {}", variable.key, variable.value);
  variable.dataValid = false;
  return variable;
}

void TrackingMethods::EvaluateAndSubmitEvent(const std::string& eventName, const Variables& trackedVariables) {
  connector::TrackVars trackVars;
  std::vector<std::string> invalidKeys;
  CoreHash hash;
  for (const Variable& variable : trackedVariables) {
    // None comes from an empty text or optional; such a variable reaches neither the payload nor
    // the hash.
    if (!variable) {
      Log::Warning("Ignoring null TrackedVariable in event {}", eventName);
      continue;
    }
    trackVars.Add(variable->key, variable->value);
    hash.Append(variable->key);
    hash.Append(variable->value);
    if (!variable->dataValid) invalidKeys.push_back(variable->key);
  }

  // The marks added from here on are not part of the hash. No variable may use their keys, as a
  // key may come only once.
  trackVars.Add("core_hash", hash.ToString());
  // Added only when a check failed; the bad keys "a" and "b" give "a,b".
  if (!invalidKeys.empty())
    trackVars.Add("dataValid", false).Add("invalidVariables", fmt::to_string(fmt::join(invalidKeys, ",")));
  const auto& versions = TrackingVersion::TrackingVersionsDict();
  if (const auto version = versions.find(eventName); version != versions.end())
    trackVars.Add("tracking_version", version->second);
  if (platform::Device::Get().IsDebugBuild()) trackVars.Add("debugBuild", true);
  SubmitEvent(eventName, trackVars);
}

void TrackingMethods::SubmitEvent(const std::string& eventName, const connector::TrackVars& trackVars) {
  if (!ShouldTrackEvent(eventName))
    return Log::Information("Tracking event {} is disabled on Orvanne and will not be sent.", eventName);
  auto* events = backend::FindModule<backend::EventMethods>();
  if (!events) return;
  DebugEvent(eventName, events->LogCustomEvent(eventName, trackVars));
}

bool TrackingMethods::ShouldTrackEvent(const std::string& eventName) {
  // Not through the hub, which would complain at every event where it runs without this module.
  const auto* switches = Assets::Find<TrackingSettingsMethods>();
  // An event goes out unless a switch says no. The order of the tests matters: GetTrackingActive
  // uses at(), which throws for a name without a switch.
  return !switches || !switches->HasTrackingSetting(eventName) || switches->GetTrackingActive(eventName);
}

void TrackingMethods::DebugEvent(const std::string& eventName, const connector::TrackVars& trackVars) {
  // Compares with the text "False", so it depends on how TrackVars writes a bool.
  const bool isValid = std::ranges::none_of(trackVars.BackingMap(), [](const connector::KeyValue& pair) {
    return pair.key == "dataValid" && pair.value == "False";
  });
  const LogLevel level = isValid ? LogLevel::Information : LogLevel::Error;
  // Leaves before the payload text is built if the log does not want this level.
  if (!Log::IsWanted(level)) return;

  std::string payload;
  for (const auto& [key, value] : trackVars.BackingMap())
    payload += fmt::format(R"("{}" has value "{}". )", key, value.value_or(""));
  Log::Write(level, fmt::format("[TrackingMethods] <color=cyan>Tracking event {} sent</color>, and dataValid is: {}. "
                                "Payload contained the following: {}",
                                eventName, TextOf(isValid), payload));
}

}  // namespace vexmo::tracking::typed
