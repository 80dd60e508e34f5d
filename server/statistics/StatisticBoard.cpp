/*
 * Stores what players have in a statistic and ranks them by it. A board is a view of the rows that
 * share a series, period, start and rival; it holds no values itself, so each read sees the latest
 * change. Change reads a player's row, combines it with the update by the rule for the name and
 * writes it back. Position works out the rank in the database and fetches the rows around it, and
 * Leaderboard joins that with Info, whose id WithId can turn into a board again.
 */
#include "server/statistics/StatisticBoard.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"

namespace vexmo::server {

using namespace connector;
using backend::StatisticAggregateType;
using backend::StatisticEntry;
using backend::StatisticName;

namespace {

// The product is 7,776,000,000, too much for 32 bits, so it must be 64 bits wide from its first
// factor.
constexpr int64_t MemoryOfDays = int64_t(90) * 24 * 3600 * 1000;

const Area statisticValues([](Handlers& handlers) {
  handlers.Table(
      "statistics (name text, period integer, start integer, rival integer, user integer, value integer, "
      "updates integer, time integer, metadata text, primary key (name, period, start, rival, user))");
  handlers.OnStart([](Call& call) {
    // Days and weeks pile up fastest and are dropped once they began over 90 days ago. Months,
    // years and all time stay.
    call.database.Run("delete from statistics where period in (?, ?) and start < ?", StatisticAggregationPeriod::Daily,
                      StatisticAggregationPeriod::Weekly, call.now - MemoryOfDays);
  });
});

constexpr size_t MostRowsOfRequest = 1000;  // each brings a player's public document

// Whoever reached a value first is ahead, then the lower user id, so no two players share a rank:
// 50 at time 10 is rank 1 and 50 at time 20 rank 2. The four placeholders come before those a
// query adds, so their values must be bound first.
constexpr const char* Ranked =
    "(select row_number() over (order by value desc, time, user) as rank, user, value, time, metadata "
    "from statistics where name = ? and period = ? and start = ? and rival = ?)";

// Changes are added up, but a score is the best one and a rating the last one.
StatisticAggregateType RuleOf(const std::string& name) {
  const std::string prefix = StatisticName::FromName(name).Prefix;
  if (prefix == "Score") return StatisticAggregateType::Max;
  if (prefix == "ClassicRank") return StatisticAggregateType::Set;
  return StatisticAggregateType::Add;
}

// No metadata is stored as null, which gives an empty list here.
SingleOrArray<KeyValue> ReadMetadata(const std::optional<std::string>& text) {
  SingleOrArray<KeyValue> metadata;
  if (text) metadata = FromText<std::vector<KeyValue>>(*text);
  return metadata;
}

// Picks out the fields of the user that others may see; the rest of the record stays here. The
// values are matched by position, so their order must be that of LeaderboardUser.
LeaderboardUser PublicFace(Call& call, int64_t userId) {
  const User user = UserOf(call, userId);
  return {userId,
          user.username,
          user.userNameDigitTag,
          user.userNameForTag,
          user.avatarId,
          user.applicationAvatarUrl,
          user.publicClientReadWriteState,
          user.publicClientReadState};
}

}  // namespace

// _series copies _name and not the parameter, which has been moved from by then. This needs _name
// to be declared before _series.
StatisticBoard::StatisticBoard(Call& call, std::string name, const StatisticPeriod& period, int64_t rival)
    : _call(call), _name(std::move(name)), _series(_name), _period(period), _rival(rival) {
  RequireWord(_name, "a statistic's name");
  Require(_name.find('/') == _name.npos, "a statistic's name has no slash");  // it parts the id of a leaderboard
  // Keeps the rows of local calendars apart from those of UTC, whose series is the bare name. As a
  // name has no slash, the addition can't make it equal to another name.
  if (period.timeType != StatisticTimeType::Utc) _series += fmt::format("/{}", NameOf(period.timeType));
}

StatisticBoard StatisticBoard::WithId(Call& call, const std::string& fullLeaderboardId, const std::string& deviceZone) {
  constexpr int64_t day = 24 * 3600 * 1000;  // no zone is further ahead
  const ServerError unknown(ServerError::EntityNotFound, "there is no leaderboard " + fullLeaderboardId);
  auto parts = Split(fullLeaderboardId, "/");
  // An id of three parts is name, kind and start in UTC; one of four has the calendar after the
  // name. Filling it in gives both the same shape.
  if (parts.size() == 3) parts.emplace(parts.begin() + 1, NameOf(StatisticTimeType::Utc));
  if (parts.size() != 4) throw unknown;
  const auto timeType = FromName<StatisticTimeType>(parts[1]);
  const auto kind = FromName<StatisticAggregationPeriod>(parts[2]);
  const auto start = ParseInteger<int64_t>(parts[3]);
  // The start comes from the client, so it is bounded before any date is worked out from it.
  if (!timeType || !kind || !start || *start < 0 || *start > call.now + day) throw unknown;
  const Calendar calendar = Calendar::Of(call, *timeType, call.userId, deviceZone);
  // The start is local time but Of wants UTC, from which it goes back to local and finds the
  // period around it. A weekly id with a Wednesday as its start therefore leads to the board of
  // that week's Monday.
  return {call, parts[0], StatisticPeriod::Of(*kind, 0, calendar.zone.ToUtc(*start), calendar)};
}

GetStatisticsEntry StatisticBoard::Read(int64_t user) const {
  GetStatisticsEntry entry;
  // The bare name, so that the calendar in the series doesn't show in the answer.
  entry.name = _name;
  // The whole primary key is given, so there is one row at most. With none the entry keeps its
  // defaults.
  for (const auto& [value, updates, time, metadata] :
       _call.database.Rows<int64_t, int64_t, int64_t, std::optional<std::string>>(
           "select value, updates, time, metadata from statistics "
           "where name = ? and period = ? and start = ? and rival = ? and user = ?",
           _series, _period.kind, _period.start, _rival, user)) {
    entry.value = value;
    entry.updates = updates;
    entry.lastUpdate = time;
    entry.metadata = ReadMetadata(metadata);
  }
  return entry;
}

// Replaces the whole row with the sum of the old entry and the update, which counts as one more
// update at the present time. What the sum does depends on the rule: 10 and then 7 make 17 when
// added, 10 for a score and 7 for a rating.
void StatisticBoard::Change(int64_t user, const UpdateStatisticEntry& change) const {
  const auto toEntry = [](int64_t value, int64_t time, int64_t updates, const std::vector<KeyValue>& metadata) {
    StatisticEntry entry{.Value = int(value),
                         .LastUpdate = DateTime::FromEpochMilliseconds(time),
                         .Updates = updates,
                         .Null = updates == 0};
    if (!metadata.empty()) entry.Metadata.emplace();
    for (const auto& [key, text] : metadata) (*entry.Metadata)[key] = text.value_or("");
    return entry;
  };
  const GetStatisticsEntry known = Read(user);
  StatisticEntry before = toEntry(known.value, known.lastUpdate, known.updates, known.metadata.Items());
  // The rule isn't stored with the row, so it must be set anew before the two are summed.
  before.AggregateTypeImpl = GetImpl(RuleOf(_name));
  const StatisticEntry after =
      before + toEntry(change.value, _call.now, 1, change.metadata.value_or(std::vector<KeyValue>()));

  std::optional<std::string> metadata;
  if (after.Metadata) {
    std::vector<KeyValue> pairs;
    for (const auto& [key, value] : *after.Metadata) pairs.push_back({key, value});
    metadata = ToText(pairs);
  }
  _call.database.Run("insert or replace into statistics values (?, ?, ?, ?, ?, ?, ?, ?, ?)", _series, _period.kind,
                     _period.start, _rival, user, after.Value, after.Updates, after.LastUpdate.EpochMilliseconds(),
                     metadata);
}

LeaderboardInfo StatisticBoard::Info() const {
  LeaderboardInfo info;
  info.name = _name;
  info.retention = NameOf(_period.kind);
  // The form that WithId takes apart: three parts in UTC, four in a local calendar, as the series
  // then has a slash of its own.
  info.fullLeaderboardId = fmt::format("{}/{}/{}", _series, info.retention, _period.start);
  info.startTimeUtc = _period.from;
  info.endTimeUtc = _period.to;
  info.size = *_call.database.Value<int64_t>("select count(*) from " + std::string(Ranked), _series, _period.kind,
                                             _period.start, _rival);
  return info;
}

std::vector<LeaderboardEntryResponse> StatisticBoard::Rows(int64_t firstRank, int64_t lastRank) const {
  std::vector<LeaderboardEntryResponse> rows;
  for (const auto& [rank, user, value, time, metadata] :
       _call.database.Rows<int64_t, int64_t, int, int64_t, std::optional<std::string>>(
           fmt::format("select * from {} where rank between ? and ? order by rank", Ranked), _series, _period.kind,
           _period.start, _rival, firstRank, lastRank))
    rows.push_back({"user", std::to_string(user), value, rank, time, ReadMetadata(metadata), PublicFace(_call, user)});
  return rows;
}

LeaderboardPositionResponse StatisticBoard::Position(int64_t user, const Limits& limits) const {
  for (const int limit : {limits.top, limits.above, limits.below})
    Require(limit >= 0 && size_t(limit) <= LongestList, "a leaderboard shows up to 100 rows in each of its parts");
  // Counts for the whole call and before any row is read, so a request can't get round the limit
  // with many boards. The usual limits cost 1 + 50 + 5 + 5 = 61 rows, so 16 boards make 976 and a
  // 17th is refused.
  _call.rowsAsked += size_t(1 + limits.top + limits.above + limits.below);
  RequireAtMost(_call.rowsAsked, MostRowsOfRequest, "rows of leaderboards");
  LeaderboardPositionResponse position;
  position.topList = Rows(1, limits.top);
  position.aboveEntries.emplace();
  position.belowEntries.emplace();
  const auto rank = _call.database.Value<int64_t>(fmt::format("select rank from {} where user = ?", Ranked), _series,
                                                  _period.kind, _period.start, _rival, user);
  // Who has no row here still gets the top list, with the lists above and below empty.
  if (!rank) return position;
  position.entry = Rows(*rank, *rank).at(0);
  // Ranks below 1 match nothing, so the ends need no care: at rank 3 with 5 above, it asks for -2
  // to 2 and gets 1 and 2.
  position.aboveEntries = Rows(*rank - limits.above, *rank - 1);
  position.belowEntries = Rows(*rank + 1, *rank + limits.below);
  return position;
}

StatisticLeaderboard StatisticBoard::Leaderboard(int64_t user, const Limits& limits) const {
  StatisticLeaderboard leaderboard;
  leaderboard.online = leaderboard.exists = true;
  leaderboard.leaderboardInfo = Info();
  leaderboard.position = Position(user, limits);
  return leaderboard;
}

}  // namespace vexmo::server
