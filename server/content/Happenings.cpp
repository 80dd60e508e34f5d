#include "connector/records/Happenings.h"

#include "engine/core/DateTime.h"
#include "server/core/Handlers.h"
#include "server/core/Limits.h"
#include "server/core/Zone.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr int64_t LongestSearch = 60 * 24 * 3600, LastSecond = int64_t(8000) * 365 * 24 * 3600;

// One line of the calendar. It comes up again and again, each time for a while, after which rewards can be claimed.
struct Happening {
  int64_t happeningId = 0;
  std::string name;
  std::string baseType;
  std::string type;
  int priority = 0;
  DateTime start;
  TimeSpan every, lasts, claim;
  std::string roomTemplateName;
  std::vector<KeyValue> resources;
  Json custom = Json::object();

  static constexpr auto Fields() {
    using H = Happening;
    return FieldTable(Field("happeningId", &H::happeningId), Field("name", &H::name), Field("baseType", &H::baseType),
                      Field("type", &H::type), Field("priority", &H::priority), Field("start", &H::start),
                      Field("every", &H::every), Field("lasts", &H::lasts), Field("claim", &H::claim),
                      Field("roomTemplateName", &H::roomTemplateName), Field("resources", &H::resources),
                      Field("custom", &H::custom));
  }
};

int64_t Milliseconds(TimeSpan span) { return span.Ticks() / TimeSpan::TicksPerMillisecond; }

ScheduledHappeningInstance InstanceOf(const Happening& happening, int64_t index, int64_t now) {
  ScheduledHappeningInstance instance;
  instance.priority = happening.priority;
  instance.id = fmt::format("h{}n{}", happening.happeningId, index);
  instance.happeningId = happening.happeningId;
  instance.name = happening.name;
  instance.baseType = happening.baseType;
  instance.type = happening.type;
  instance.published = true;
  instance.startTimeUtcEpochMs = happening.start.EpochMilliseconds() + index * Milliseconds(happening.every);
  instance.currentTimeUtcEpochMs = now;
  instance.msDuration = instance.msUntilRewardClaimStart = Milliseconds(happening.lasts);
  instance.msRewardClaimDuration = Milliseconds(happening.claim);
  instance.roomTemplateName = happening.roomTemplateName;
  instance.resources = happening.resources;
  instance.customJson = JsonText(happening.custom);
  return instance;
}

const Area happenings([](Handlers& handlers) {
  const auto calendar = handlers.DataFile<std::vector<Happening>>("happenings.json");
  handlers.Answer<ListHappeningsRequest>([calendar](const ListHappeningsRequest& request, Call& call) {
    const int64_t start = request.searchStartEpochSecondsClientTimeZone;
    if (request.searchDurationSeconds < 0 || request.searchDurationSeconds > LongestSearch || start < 0 ||
        start > LastSecond)
      throw InvalidRequest("happenings are told for two months at most");
    const auto zone = Zone::Named(request.clientTimeZoneId);
    Require(zone.has_value(), "there is no such time zone");
    const int64_t from = zone->ToUtc(start * 1000);
    const int64_t to = from + request.searchDurationSeconds * 1000;

    HappeningsResponses answer;
    answer.instances.emplace();
    for (const Happening& each : calendar) {
      const int64_t period = Milliseconds(each.every), length = Milliseconds(each.lasts + each.claim);
      const int64_t first = each.start.EpochMilliseconds();
      const int64_t index = std::max<int64_t>(0, (from - length - first) / period);
      for (int64_t i = index; first + i * period < to; ++i)
        if (first + i * period + length > from) answer.instances->push_back(InstanceOf(each, i, call.now));
    }
    return answer;
  });
});

}  // namespace
}  // namespace vexmo::server
