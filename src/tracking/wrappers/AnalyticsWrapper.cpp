/*
 * Passes the user id and events on to the analytics service, or keeps them until Init has run. The
 * LogEvent overloads differ in how they build the JSON parameters and in the queue they name;
 * SendOrHold then sends or queues by isAvailable. ListenForInit has to be called once, or Init is
 * never registered and everything stays held.
 */
#include "tracking/wrappers/AnalyticsWrapper.h"

#include "platform/Analytics.h"
#include "tracking/wrappers/HeldCalls.h"
#include "tracking/wrappers/SdkAppWrapper.h"

namespace vexmo::tracking {

using platform::Analytics;

namespace {

struct AnalyticsState {
  bool isAvailable = false;
  std::string userId;
  HeldCalls withOneParameter, withoutParameters, withParameterList;
};
AnalyticsState& SharedAnalytics() { return ProcessWide<AnalyticsState>(); }

void SendOrHold(HeldCalls& queue, const std::string& name, Json parameters) {
  // Owns copies of the name and the parameters, since a held call runs long after the caller's
  // arguments are gone.
  const auto send = [name, parameters = std::move(parameters)] { Analytics::Get().LogEvent(name, parameters); };
  if (SharedAnalytics().isAvailable)
    send();
  else
    queue.Add(send);
}

struct AsJson {
  Json operator()(std::monostate) const { return nullptr; }
  Json operator()(const auto& value) const { return value; }
};

}  // namespace

void AnalyticsWrapper::SetUserId(const std::string& userId) {
  if (SharedAnalytics().isAvailable)
    Analytics::Get().SetUserId(userId);
  else
    SharedAnalytics().userId = userId;
}

void AnalyticsWrapper::LogEvent(const std::string& name) {
  SendOrHold(SharedAnalytics().withoutParameters, name, Json::object());
}

void AnalyticsWrapper::LogEvent(const std::string& name, const std::string& parameterName, const Value& value) {
  // Before the start, an event whose value is empty is dropped and not held; once the service
  // runs, the same call goes out with a null parameter.
  if (!SharedAnalytics().isAvailable && std::holds_alternative<std::monostate>(value)) return;
  SendOrHold(SharedAnalytics().withOneParameter, name, {{parameterName, std::visit(AsJson(), value)}});
}

void AnalyticsWrapper::LogEvent(const std::string& name, const std::vector<ParameterWrapper>& parameters) {
  Json object = Json::object();
  // Where a key comes twice, the later value wins.
  for (const auto& [key, value] : parameters)
    if (value) object[key] = *value;
  SendOrHold(SharedAnalytics().withParameterList, name, std::move(object));
}

void AnalyticsWrapper::ListenForInit() { SdkAppWrapper::AddOnAvailable(&Init); }

void AnalyticsWrapper::Init() {
  AnalyticsState& state = SharedAnalytics();
  Analytics::Get().SetCollection(true);
  // Comes before the replays, so that the held events reach the service after the user id.
  if (!state.userId.empty()) Analytics::Get().SetUserId(std::exchange(state.userId, {}));
  state.withOneParameter.Replay();
  state.withoutParameters.Replay();
  state.withParameterList.Replay();
  state.isAvailable = true;
}

}  // namespace vexmo::tracking
