/*
 * Answers requests to read statistics and leaderboards and to change the caller's own. Reading
 * turns each query into an owner, a period and a board for every name. An update is checked and
 * capped, then written to all present periods, with a Snapshot taken before and another after; the
 * answer pairs the two. The order matters, since the checks must come before the first write and
 * the first zone must be kept before any calendar is made. Boards share the call's limit on rows,
 * so both snapshots draw on it.
 */
#include "connector/records/Statistics.h"

#include <utility>

#include "server/accounts/Accounts.h"
#include "server/content/Happenings.h"
#include "server/core/Limits.h"
#include "server/statistics/StatisticBoard.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr size_t MostQueries = 32, LargestMetadata = 2048;

// Without an id the fallback is used: the caller for an owner, 0 for a rival. An id that is given
// must be a number and of type "user", or the request is refused; it doesn't fall back.
int64_t OwnerOf(const OptionalText& type, const OptionalText& id, int64_t otherwise) {
  if (!id) return otherwise;
  const auto user = type == "user" ? ParseInteger<int64_t>(*id) : std::nullopt;
  Require(user.has_value(), "statistics belong to users");
  return *user;
}

// A calendar that isn't known is read as UTC, whereas a period that isn't known is refused by
// StatisticPeriod::Named.
StatisticTimeType TimeTypeOf(const std::string& name) {
  return FromName<StatisticTimeType>(name).value_or(StatisticTimeType::Utc);
}

// How duels ended is counted by the server, which saw them.
bool IsCountedByServer(const std::string& name) {
  static const std::set<std::string> prefixes{"WonGames",          "TiedGames",      "LostGames",
                                              "GamesWithMaxScore", "NumberOfGames",  "ClassicRank",
                                              "RivalGamesWon",     "RivalGamesTied", "RivalGamesLost"};
  // Goes by the part before the colon, so "WonGames:default" and any other "WonGames:" are
  // covered. Without a colon the whole name is compared.
  return prefixes.contains(name.substr(0, name.find(':')));
}

void Check(const UpdateStatisticEntry& update, Call& call) {
  if (IsCountedByServer(update.name)) throw ServerError(ServerError::WrongUser, "the server counts this by itself");
  // The request carries 64 bits, but a board computes with int, so a larger value would be cut
  // without notice.
  Require(std::in_range<int>(update.value), "a statistic has 32 bits");
  // Measures the metadata as text, so keys and punctuation count too.
  RequireAtMost(ToText(update.metadata).size(), LargestMetadata, "bytes of metadata");
  if (update.rivalId) RequireOtherPlayer(call, OwnerOf(update.rivalType, update.rivalId, 0));
  if (update.responseQuery)
    RequireAtMost(update.responseQuery->aggregations.size(), Enumerators(StatisticAggregationPeriod()).size(),
                  "periods");
}

GetStatisticsAggregation Describe(const StatisticPeriod& period) {
  GetStatisticsAggregation aggregation;
  aggregation.offset = period.offset;
  aggregation.retention = NameOf(period.kind);
  aggregation.from = period.from;
  aggregation.to = period.to;
  // Made empty here because the readers push into both lists without looking whether they exist.
  aggregation.entries.emplace();
  aggregation.rivalryEntries.emplace();
  return aggregation;
}

GetStatisticsResponseEntry Read(const GetStatisticsRequestEntry& query, const std::string& deviceZone, Call& call) {
  const int64_t owner = OwnerOf(query.ownerType, query.ownerId, call.userId);
  const int64_t rival = OwnerOf(query.rivalType, query.rivalId, 0);
  // The sticky calendar is that of the owner, who may be another player, while the device's zone
  // is that of the caller.
  const Calendar calendar = Calendar::Of(call, TimeTypeOf(query.timeType), owner, deviceZone);
  const StatisticPeriod period = StatisticPeriod::Named(query.aggregation, query.aggregationOffset, call.now, calendar);
  RequireAtMost(query.statisticNames.Items().size() + query.rivalryStatisticNames.Items().size(), LongestList,
                "statistics");
  // Rival 0 marks the statistics without a rival, so a rivalry read with it would give those
  // instead.
  Require(rival != 0 || query.rivalryStatisticNames.Items().empty(), "a rivalry needs a rival");

  GetStatisticsResponseEntry answer;
  answer.request = query;
  GetStatisticsAggregation& values = answer.result.emplace().emplace_back(Describe(period));
  if (query.includeLeaderboard) answer.leaderboardEntries.emplace();
  for (const std::string& name : query.statisticNames.Items()) {
    // Made without the rival even if the query names one; that one is for the rivalry names below.
    const StatisticBoard board(call, name, period);
    values.entries->push_back(board.Read(owner));
    if (query.includeLeaderboard) answer.leaderboardEntries->push_back(board.Leaderboard(owner));
  }
  for (const std::string& name : query.rivalryStatisticNames.Items())
    values.rivalryEntries->push_back(StatisticBoard(call, name, period, rival).Read(owner));
  return answer;
}

GetLeaderboardResponseEntry ReadLeaderboards(const GetLeaderboardRequestEntry& query, Call& call) {
  const int64_t owner = OwnerOf(query.ownerType, query.ownerId, call.userId);
  // Leaderboards asked for by name are those of the present period in UTC. Other calendars are
  // reached through a leaderboard's id.
  const StatisticPeriod period = StatisticPeriod::Named(query.retention, 0, call.now);
  RequireAtMost(query.statisticNames.Items().size(), MostQueries, "leaderboards");
  GetLeaderboardResponseEntry answer;
  answer.request = query;
  answer.leaderboards.emplace();
  for (const std::string& name : query.statisticNames.Items())
    answer.leaderboards->push_back(
        StatisticBoard(call, name, period)
            .Leaderboard(owner, {query.topEntriesLimit, query.aboveEntriesLimit, query.belowEntriesLimit}));
  return answer;
}

// What the updates want to know, as it is at this moment: each period with all of its statistics, and each leaderboard.
struct Snapshot {
  std::map<std::string, GetStatisticsAggregation> periods;
  std::vector<StatisticLeaderboard> leaderboards;

  // Reads the caller's values, for the updates that ask for an answer. Two snapshots of the same
  // updates have the same period names and the same order of leaderboards, on which Update relies
  // to match them.
  Snapshot(const std::vector<UpdateStatisticEntry>& updates, const std::string& deviceZone, Call& call) {
    for (const UpdateStatisticEntry& update : updates) {
      if (!update.responseQuery) continue;
      const int64_t rival = OwnerOf(update.rivalType, update.rivalId, 0);
      const Calendar calendar = Calendar::Of(call, TimeTypeOf(update.responseQuery->timeType), call.userId, deviceZone);
      for (const std::string& name : update.responseQuery->aggregations) {
        const StatisticPeriod period = StatisticPeriod::Named(name, 0, call.now, calendar);
        const StatisticBoard board(call, update.name, period, rival);
        if (update.responseQuery->statisticChangesInResponse) {
          // An entry that is already there is kept, so two updates that ask for the same period
          // put their statistics into one list.
          GetStatisticsAggregation& values = periods.try_emplace(name, Describe(period)).first->second;
          (rival ? values.rivalryEntries : values.entries)->push_back(board.Read(call.userId));
        }
        if (update.responseQuery->leaderboardChangesInResponse) leaderboards.push_back(board.Leaderboard(call.userId));
      }
    }
  }
};

// Ranks start at 1, so 0 can stand for a player who isn't on the board. Getting onto it is then a
// change too, such as from 0 to 12. A higher value at the same rank isn't one, though both
// positions are sent.
GetUpdatedLeaderboardPositionResponse Compare(const StatisticLeaderboard& before, const StatisticLeaderboard& after) {
  const auto rank = [](const StatisticLeaderboard& board) {
    return board.position->entry ? board.position->entry->rank : 0;
  };
  GetUpdatedLeaderboardPositionResponse change;
  change.online = change.exists = true;
  change.changed = rank(before) != rank(after);
  change.leaderboardInfo = after.leaderboardInfo;
  change.before = before.position;
  change.after = after.position;
  return change;
}

UpdateStatisticsResponse Update(const Happenings& calendar, const RequestUpdateStatistics& request, Call& call) {
  // A copy, because the values are capped below and the request is const.
  std::vector<UpdateStatisticEntry> updates = request.statisticUpdates;
  const std::string deviceZone = request.localTimeZone.value_or("");
  RequireAtMost(updates.size(), LongestList, "updates");
  // Goes through all the updates before any is written, so a bad one at the end doesn't leave the
  // earlier ones half done.
  for (UpdateStatisticEntry& update : updates) {
    Check(update, call);
    // A value above the cap is lowered to it and not refused: 500 with a cap of 300 counts as 300.
    update.value = std::min<int64_t>(update.value, calendar.MostScoreIn(update.name));
  }
  // Before the snapshots and the periods, so that a player's very first update already counts in
  // the sticky calendar of this zone.
  KeepFirstZone(call, deviceZone);
  const Snapshot before(updates, deviceZone, call);
  // Each update goes into every present period, whatever its query asks about. Two updates of one
  // statistic build on each other, as Change reads the row anew: 2 and 3 add 5.
  for (const StatisticPeriod& period : PresentPeriods(call, call.userId, deviceZone))
    for (const UpdateStatisticEntry& update : updates)
      StatisticBoard(call, update.name, period, OwnerOf(update.rivalType, update.rivalId, 0))
          .Change(call.userId, update);
  const Snapshot after(updates, deviceZone, call);

  UpdateStatisticsResponse answer;
  answer.getUpdatedStatisticResponses.emplace();
  // Every name is in both snapshots, so at() finds it.
  for (const auto& [name, values] : before.periods)
    answer.getUpdatedStatisticResponses->push_back({values, after.periods.at(name)});
  // Stays absent unless an update asked for leaderboards.
  if (!before.leaderboards.empty()) answer.getUpdatedLeaderboardPositionResponses.emplace();
  for (size_t i = 0; i < before.leaderboards.size(); ++i)
    answer.getUpdatedLeaderboardPositionResponses->push_back(Compare(before.leaderboards[i], after.leaderboards[i]));
  return answer;
}

const Area statistics([](Handlers& handlers) {
  handlers.Answer<RequestGetStatistics>([](const RequestGetStatistics& request, Call& call) {
    RequireAtMost(request.entries.size(), LongestList, "queries");  // one for each friend
    GetStatisticsResponse answer;
    answer.entries.emplace();
    for (const auto& query : request.entries)
      answer.entries->push_back(Read(query, request.localTimeZone.value_or(""), call));
    return answer;
  });
  handlers.Answer<RequestGetLeaderboardForStatistic>([](const RequestGetLeaderboardForStatistic& request, Call& call) {
    RequireAtMost(request.leaderboardRequestEntries.size(), MostQueries, "queries");
    GetStatisticLeaderboardResponse answer;
    answer.leaderboardEntries.emplace();
    for (const auto& query : request.leaderboardRequestEntries)
      answer.leaderboardEntries->push_back(ReadLeaderboards(query, call));
    return answer;
  });
  handlers.Answer<RequestGetLeaderboardPosition>([](const RequestGetLeaderboardPosition& request, Call& call) {
    const StatisticBoard board =
        StatisticBoard::WithId(call, request.fullLeaderboardId, request.localTimeZone.value_or(""));
    GetLeaderboardPositionResponse answer;
    answer.online = answer.enabled = true;
    answer.leaderboardInfo = board.Info();
    // The owner may be another player, and the position has the usual limits, as this request
    // doesn't set its own.
    answer.positions = board.Position(OwnerOf(request.ownerType, request.ownerId, call.userId));
    return answer;
  });
  // Binding would copy the shared object, so it is passed as a reference, and the object has to
  // live as long as the handler.
  handlers.Answer<RequestUpdateStatistics>(std::bind_front(Update, std::cref(handlers.Shared<Happenings>())));
});

}  // namespace
}  // namespace vexmo::server
