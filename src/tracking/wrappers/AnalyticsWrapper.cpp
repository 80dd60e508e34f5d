#include "tracking/wrappers/AnalyticsWrapper.h"

#include "platform/Analytics.h"
#include "tracking/wrappers/HeldCalls.h"
#include "tracking/wrappers/SdkAppWrapper.h"

namespace vexmo::tracking {

using platform::Analytics;

namespace {

struct State {
  bool isAvailable = false;
  std::string userId;
  HeldCalls withOneParameter, withoutParameters, withParameterList;
};
State& Shared() { return ProcessWide<State>(); }

void SendOrHold(HeldCalls& queue, const std::string& name, Json parameters) {
  const auto send = [name, parameters = std::move(parameters)] { Analytics::Get().LogEvent(name, parameters); };
  if (Shared().isAvailable)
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
  if (Shared().isAvailable)
    Analytics::Get().SetUserId(userId);
  else
    Shared().userId = userId;
}

void AnalyticsWrapper::LogEvent(const std::string& name) {
  SendOrHold(Shared().withoutParameters, name, Json::object());
}

void AnalyticsWrapper::LogEvent(const std::string& name, const std::string& parameterName, const Value& value) {
  if (!Shared().isAvailable && std::holds_alternative<std::monostate>(value)) return;
  SendOrHold(Shared().withOneParameter, name, {{parameterName, std::visit(AsJson(), value)}});
}

void AnalyticsWrapper::LogEvent(const std::string& name, const std::vector<ParameterWrapper>& parameters) {
  Json object = Json::object();
  for (const auto& [key, value] : parameters)
    if (value) object[key] = *value;
  SendOrHold(Shared().withParameterList, name, std::move(object));
}

void AnalyticsWrapper::ListenForInit() { SdkAppWrapper::AddOnAvailable(&Init); }

void AnalyticsWrapper::Init() {
  State& state = Shared();
  Analytics::Get().SetCollection(true);
  if (!state.userId.empty()) Analytics::Get().SetUserId(std::exchange(state.userId, {}));
  state.withOneParameter.Replay();
  state.withoutParameters.Replay();
  state.withParameterList.Replay();
  state.isAvailable = true;
}

}  // namespace vexmo::tracking
