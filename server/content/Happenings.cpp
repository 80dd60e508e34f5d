#include "server/content/Happenings.h"

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "server/core/Limits.h"
#include "server/core/Zone.h"
#include "server/rooms/events/HappeningGame.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr int64_t LongestSearch = 60 * 24 * 3600, LastSecond = int64_t(8000) * 365 * 24 * 3600;

constexpr uint32_t LastIndex = 10'000'000;  // keeps the times far from overflow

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

ScheduledHappeningInstance WithAddress(ScheduledHappeningInstance instance, const Call& call) {
  const auto fillIn = [&](OptionalText& text) {
    if (text) text = Replace(Replace(*text, "{server}/", call.address), "{instance}", instance.id);
  };
  fillIn(instance.customJson);
  for (KeyValue& resource : *instance.resources) fillIn(resource.value);
  return instance;
}

const Area happenings([](Handlers& handlers) {
  const auto& calendar = handlers.Shared<Happenings>().All();
  handlers.Answer<ListHappeningsRequest>([&calendar](const ListHappeningsRequest& request, Call& call) {
    const int64_t start = request.searchStartEpochSecondsClientTimeZone;
    if (request.searchDurationSeconds < 0 || request.searchDurationSeconds > LongestSearch || start < 0 ||
        start > LastSecond)
      throw InvalidRequest("happenings are told for two months at most");
    const auto zone = Zone::Named(request.clientTimeZoneId);
    Require(zone.has_value(), "there is no such time zone");
    const int64_t from = zone->ToUtc(start * 1000);
    const int64_t to = from + request.searchDurationSeconds * 1000;

    const std::set<std::string> played = HappeningGame::InstancesOfCaller(call);
    HappeningsResponses answer;
    answer.instances.emplace();
    for (const Happening& each : calendar) {
      const int64_t period = Milliseconds(each.every), length = Milliseconds(each.lasts + each.claim);
      const int64_t first = each.start.EpochMilliseconds();
      const int64_t index = std::max<int64_t>(0, (from - length - first) / period);
      for (int64_t i = index; first + i * period < to; ++i) {
        const int64_t end = first + i * period + Milliseconds(each.lasts);
        ScheduledHappeningInstance instance = InstanceOf(each, i, call.now);
        if (end > from || (end + Milliseconds(each.claim) > from && played.contains(instance.id)))
          answer.instances->push_back(WithAddress(std::move(instance), call));
      }
    }
    return answer;
  });
});

}  // namespace

Happenings::Happenings(const Handlers& handlers) : _all(handlers.DataFile<std::vector<Happening>>("happenings.json")) {
  std::set<int64_t> ids;
  for (const Happening& each : _all)
    if (!ids.insert(each.happeningId).second)
      throw std::logic_error(fmt::format("happenings.json: two events have the id {}", each.happeningId));
}

std::optional<Happenings::Occasion> Happenings::Find(const std::string& instanceId) const {
  const auto index = ParseInteger<uint32_t>(std::string_view(instanceId).substr(instanceId.find('n') + 1));
  if (!index || *index > LastIndex) return std::nullopt;
  for (const Happening& happening : _all) {
    const ScheduledHappeningInstance instance = InstanceOf(happening, *index, 0);
    const int64_t end = instance.startTimeUtcEpochMs + instance.msDuration;
    if (instance.id == instanceId)
      return Occasion{happening, instance.startTimeUtcEpochMs, end, end + instance.msRewardClaimDuration};
  }
  return std::nullopt;
}

int Happenings::MostScoreIn(std::string_view statistic) const {
  int most = std::numeric_limits<int>::max();
  for (const Happening& happening : _all) {
    const std::string board = happening.custom.value("GlobalLeaderboardId", "");  // such as "sprint-{instance}"
    if (!board.empty() && statistic.starts_with("Score:" + board.substr(0, board.find('{'))))
      most = happening.mostScore;
  }
  return most;
}

}  // namespace vexmo::server
