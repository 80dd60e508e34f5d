/*
 * Answers a client's search for happenings in a span of its local time. The start is converted to
 * UTC, the calendar lists what falls into the span, and the caller's own events decide what stays
 * and which category a party shows. Each instance that stays has its placeholders filled in before
 * it is sent.
 */
#include "engine/core/Strings.h"
#include "server/content/Happenings.h"
#include "server/core/Limits.h"
#include "server/core/Zone.h"
#include "server/rooms/events/EventGame.h"

namespace vexmo::server {

namespace {

using namespace connector;

// In seconds: 60 days, and 8000 years of 365 days. The latter keeps the later multiplication by
// 1000 far from overflowing.
constexpr int64_t LongestSearch = 60 * 24 * 3600, LastSecond = int64_t(8000) * 365 * 24 * 3600;

// Works on a copy, whose resources must be set. The slash belongs to the text that is replaced, so
// the address has to bring its own.
ScheduledHappeningInstance WithAddress(ScheduledHappeningInstance instance, const Call& call) {
  const auto fillIn = [&](OptionalText& text) {
    if (text) text = Replace(Replace(*text, "{server}/", call.address), "{instance}", instance.id);
  };
  fillIn(instance.customJson);
  for (KeyValue& resource : *instance.resources) fillIn(resource.value);
  return instance;
}

// A party keeps the category that it was played in, whatever the calendar says by now.
void KeepCategory(ScheduledHappeningInstance& party, const std::string& categoryId) {
  Json custom = ParseJson(*party.customJson);
  // An event joined without a category, or one whose JSON lists none, stays as the calendar has
  // it.
  if (categoryId.empty() || !custom.contains("Categories")) return;
  custom["Categories"] = Json::array({{{"id", categoryId}}});
  party.customJson = JsonText(custom);
}

const Area happeningRequests([](Handlers& handlers) {
  const auto& calendar = handlers.Shared<Happenings>();
  handlers.Answer<ListHappeningsRequest>([&calendar](const ListHappeningsRequest& request, Call& call) {
    const int64_t start = request.searchStartEpochSecondsClientTimeZone;
    if (request.searchDurationSeconds < 0 || request.searchDurationSeconds > LongestSearch || start < 0 ||
        start > LastSecond)
      throw InvalidRequest("happenings are told for two months at most");
    const auto zone = Zone::Named(request.clientTimeZoneId);
    Require(zone.has_value(), "there is no such time zone");
    const int64_t from = zone->ToUtc(start * 1000);

    const auto played = EventGame::EventsOfCaller(call);
    HappeningsResponses answer;
    answer.instances.emplace();
    for (auto& each : calendar.Between(from, from + request.searchDurationSeconds * 1000, call.now)) {
      // An event of the caller's is listed even after its end. Others are left out once they have
      // ended: one that starts at 1000 and lasts 500 is gone for a search from 1500.
      const auto own = played.find(each.id);
      if (own != played.end())
        KeepCategory(each, own->second);
      else if (each.startTimeUtcEpochMs + each.msDuration <= from)
        continue;
      answer.instances->push_back(WithAddress(std::move(each), call));
    }
    return answer;
  });
});

}  // namespace

}  // namespace vexmo::server
