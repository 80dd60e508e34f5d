#include "connector/Corvel.h"

#include <algorithm>

#include "connector/Encryption.h"
#include "engine/core/Clock.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/Secrets.h"

namespace vexmo::connector {

namespace {
struct GlobalTrackVars {
  std::vector<GlobalTrackVar> all;
};
}  // namespace

void Corvel::SignRequest(RawRequest& request) {
  const std::string timestamp = std::to_string(Clock::UtcNow().EpochMilliseconds());
  request.data.Set("ticket",
                   Encryption::Ticket(Secrets::Get().signaturePrefix, request.data.Get<std::string>("version"),
                                      request.uri, request.data.Get<std::string>("session"), timestamp));
  request.data.Set("timestamp", timestamp);
}

void Corvel::AddGlobalTrackVar(GlobalTrackVar variable) {
  auto& all = ProcessWide<GlobalTrackVars>().all;
  const auto known = std::find_if(all.begin(), all.end(), [&](const auto& each) { return each.key == variable.key; });
  known == all.end() ? all.push_back(std::move(variable)) : void(*known = std::move(variable));
}

void Corvel::AddGlobalTrackVars(RequestMembers& request) {
  for (const GlobalTrackVar& variable : std::vector(ProcessWide<GlobalTrackVars>().all))
    request.AddGlobalTrackVar(variable);
}

}  // namespace vexmo::connector
