#pragma once

#include "connector/records/Happenings.h"
#include "engine/core/DateTime.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

// One line of the calendar. It comes up again and again, each time for a while, after which rewards can be claimed.
// In its resources and custom JSON "{server}/" stands for this server's address.
struct Happening {
  int64_t happeningId = 0;
  std::string name;
  std::string baseType;
  std::string type;
  int priority = 0;
  DateTime start;
  TimeSpan every, lasts, claim;
  std::string roomTemplateName;
  std::vector<connector::KeyValue> resources;
  // With which the best of the synthesised players ends an event: what somebody who knows nine of ten answers reaches
  // with a day's energy, or in six rounds of a party.
  int bestScore = 100;
  int mostScore = std::numeric_limits<int>::max();  // that anybody can have in an event, or get in one round of a party
  Json custom = Json::object();
  // One for each party in turn. With six parties a day, five give each hour of the day another one every day.
  std::vector<std::string> categoriesInTurn;

  static constexpr auto Fields() {
    using H = Happening;
    return FieldTable(Field("happeningId", &H::happeningId), Field("name", &H::name), Field("baseType", &H::baseType),
                      Field("type", &H::type), Field("priority", &H::priority), Field("start", &H::start),
                      Field("every", &H::every), Field("lasts", &H::lasts), Field("claim", &H::claim),
                      Field("roomTemplateName", &H::roomTemplateName), Field("resources", &H::resources),
                      Field("bestScore", &H::bestScore), Field("mostScore", &H::mostScore), Field("custom", &H::custom),
                      Field("categoriesInTurn", &H::categoriesInTurn));
  }
};

// The calendar of server/data/happenings.json.
class Happenings {
 public:
  struct Occasion {
    const Happening& happening;
    int64_t start, end, endOfClaims;
  };

  explicit Happenings(const Handlers& handlers);

  // That are on then, or can be claimed.
  std::vector<connector::ScheduledHappeningInstance> Between(int64_t from, int64_t to, int64_t now) const;
  std::optional<Occasion> Find(const std::string& instanceId) const;
  // Of the event with this leaderboard for everybody; no limit for any other statistic.
  int MostScoreIn(std::string_view statistic) const;

 private:
  std::vector<Happening> _all;
};

}  // namespace vexmo::server
