/*
 * Works out from the calendar which events are on, without storing their instances: number n
 * starts n periods after the event's start, and its id holds the event's id and n. Between lists
 * the instances of a span of time, and Find goes the other way, from an id to its event and times.
 * Both use InstanceOf, so they agree on ids and starts.
 */
#include "server/content/Happenings.h"

#include "engine/core/Numbers.h"

namespace vexmo::server {

using namespace connector;

namespace {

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
  Json custom = happening.custom;
  // With three categories, instance 7 gets the one at 7 % 3 = 1.
  if (const auto& turns = happening.categoriesInTurn; !turns.empty())
    custom["Categories"] = Json::array({{{"id", turns[size_t(index) % turns.size()]}}});
  instance.customJson = JsonText(custom);
  return instance;
}

}  // namespace

Happenings::Happenings(const Handlers& handlers) : _all(handlers.DataFile<std::vector<Happening>>("happenings.json")) {
  // Two events with one id would share their instance ids, and Find would return just the first.
  std::set<int64_t> ids;
  for (const Happening& each : _all)
    if (!ids.insert(each.happeningId).second)
      throw std::logic_error(fmt::format("happenings.json: two events have the id {}", each.happeningId));
}

std::vector<ScheduledHappeningInstance> Happenings::Between(int64_t from, int64_t to, int64_t now) const {
  std::vector<ScheduledHappeningInstance> instances;
  for (const Happening& each : _all) {
    const int64_t period = Milliseconds(each.every), length = Milliseconds(each.lasts + each.claim);
    const int64_t first = each.start.EpochMilliseconds();
    // The division skips what is long over but may begin one too early, which the next line sorts
    // out. With first 0, period 10, length 4 and a span from 25 to 41 it begins at 2. That one
    // ended at 24, so 3 and 4 are listed. The period is a divisor and must not be zero.
    for (int64_t i = std::max<int64_t>(0, (from - length - first) / period); first + i * period < to; ++i)
      if (first + i * period + length > from) instances.push_back(InstanceOf(each, i, now));
  }
  return instances;
}

// An Occasion refers to an element of _all, so it must not outlive this object.
std::optional<Happenings::Occasion> Happenings::Find(const std::string& instanceId) const {
  // The number just tells which instance to try. The whole id is compared below, so "h12n05" isn't
  // found though "h12n5" is.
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
    // The board "sprint-{instance}" covers every statistic that starts with "Score:sprint-". One
    // without a brace is taken whole.
    if (!board.empty() && statistic.starts_with("Score:" + board.substr(0, board.find('{'))))
      most = happening.mostScore;
  }
  return most;
}

}  // namespace vexmo::server
