/*
 * Stores the events that players' clients report as rows of one table and drops old rows when the
 * server starts. All three requests end in Keep, which writes one row for one event with its
 * variables as JSON text. Batched events keep the time the client gave them, the others get the
 * time of the call.
 */
#include "connector/records/CustomEvents.h"

#include "server/core/Handlers.h"

namespace vexmo::server {

using namespace connector;

namespace {

// 7,776,000,000 milliseconds, which is 90 days. That is too much for 32 bits, so the first factor
// is already an int64_t.
constexpr int64_t LongestMemory = int64_t(90) * 24 * 3600 * 1000;

void Keep(Call& call, const std::string& name, int64_t time, const std::vector<KeyValue>& tracks) {
  Json variables = Json::object();
  // A key without a value is kept as JSON null, and of two equal keys the later wins.
  for (const auto& [key, value] : tracks) variables[key] = value ? Json(*value) : Json();
  call.database.Run("insert into custom_events values (?, ?, ?, ?)", call.userId, name, time, JsonText(variables));
}

// What players did, for whoever wants to look into it.
const Area customEvents([](Handlers& handlers) {
  handlers.Table("custom_events (user integer, name text, time integer, variables text)");
  handlers.OnStart(
      [](Call& call) { call.database.Run("delete from custom_events where time < ?", call.now - LongestMemory); });
  handlers.Answer<RequestRegisterBatchedCustomEvent>([](const RequestRegisterBatchedCustomEvent& request, Call& call) {
    for (const auto& each : request.batchedEvents) Keep(call, each.name, each.clientTimestamp, each.tracks);
    return Response();
  });
  handlers.Answer<RequestRegisterCustomEvent>([](const RequestRegisterCustomEvent& request, Call& call) {
    Keep(call, request.eventName, call.now, request.tracks.value_or(std::vector<KeyValue>()));
    return Response();
  });
  handlers.Answer<RequestRegisterEvents>([](const RequestRegisterEvents& request, Call& call) {
    // Each line gets a row of its own, with the header as its only variable.
    for (const auto& line : request.events) Keep(call, "GuiEvent", call.now, {{request.header, line}});
    return Response();
  });
});

}  // namespace
}  // namespace vexmo::server
