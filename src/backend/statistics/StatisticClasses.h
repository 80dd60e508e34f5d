#pragma once

#include <concepts>
#include <functional>
#include <vector>

#include "backend/Utils.h"
#include "backend/statistics/LeaderboardView.h"
#include "engine/core/TypeName.h"

// A feature says which statistics it reads or changes by a class with one member for each, and a table of them:
//   struct EventLeaderboard : Stats {
//     StatisticEntry Score;
//     std::optional<LeaderboardView> View;
//
//     static StatEntries<EventLeaderboard> Statistics() {
//       return {{{.Prefix = "Score", .AggregateType = StatisticAggregateType::Max}, &EventLeaderboard::Score}};
//     }
//     static LeaderboardEntries<EventLeaderboard> Leaderboards() { return {{"Score", &EventLeaderboard::View}}; }
//   };
namespace vexmo::backend {

enum class StatisticAggregationPeriod { Daily, Weekly, Monthly, Yearly, AllTime };
constexpr auto Enumerators(StatisticAggregationPeriod) {
  using enum StatisticAggregationPeriod;
  return std::to_array<std::pair<std::string_view, StatisticAggregationPeriod>>(
      {{"daily", Daily}, {"weekly", Weekly}, {"monthly", Monthly}, {"yearly", Yearly}, {"all_time", AllTime}});
}

enum class StatisticTimeType { Utc, StickyLocal, CurrentLocal };
constexpr auto Enumerators(StatisticTimeType) {
  using enum StatisticTimeType;
  return std::to_array<std::pair<std::string_view, StatisticTimeType>>(
      {{"utc", Utc}, {"sticky_local", StickyLocal}, {"current_local", CurrentLocal}});
}

struct Stat {
  std::string Prefix;
  std::string Suffix = "";  // a fixed one
  StatisticAggregateType AggregateType = StatisticAggregateType::Add;
  bool Rivalry = false;  // counted for an owner and a rival

  StatisticName Name(const std::string& suffix) const {
    return StatisticName::Of(Prefix, Suffix.empty() ? suffix : Suffix);
  }
};

// What an update is to bring back.
struct StatFetchOptions {
  bool FetchStatisticUpdates = false;
  bool FetchLeaderboardUpdates = false;
  StatisticTimeType TimeType = StatisticTimeType::Utc;
  std::vector<StatisticAggregationPeriod> Aggregations;
};

template <class T>
struct StatEntry : Stat {
  std::function<StatisticEntry&(T&)> PropertyAccessor;
  std::optional<StatFetchOptions> FetchOptions = std::nullopt;
};
template <class T>
using StatEntries = std::vector<StatEntry<T>>;

template <class T>
struct LeaderboardPos {
  std::string Prefix;  // of the statistic that is ranked
  std::function<std::optional<LeaderboardView>&(T&)> PropertyAccessor;
};
template <class T>
using LeaderboardEntries = std::vector<LeaderboardPos<T>>;

// The values of one period. A class to be read derives from it.
struct Stats {
  std::string Suffix;
  StatisticAggregationPeriod AggregationPeriod = StatisticAggregationPeriod::AllTime;
  DateTime From;
  DateTime To;
  int Offset = 0;

  template <class T>
  static LeaderboardEntries<T> LeaderboardsOf() {
    if constexpr (requires { T::Leaderboards(); })
      return T::Leaderboards();
    else
      return {};
  }
};

// Changes to be sent. A class to be written derives from it.
struct StatTransaction {};

// For the log.
template <std::derived_from<Stats> T>
std::string ToString(T stats) {
  std::string text = fmt::format("{{{}, Suffix={}, From={}, To={}, Offset={}Entries=[\n", TypeName<T>(), stats.Suffix,
                                 stats.From.ToString(), stats.To.ToString(), stats.Offset);
  for (const auto& stat : T::Statistics())
    text += fmt::format("  {}={}\n", StatisticName::Of(stat.Prefix, stats.Suffix).ToString(),
                        stat.PropertyAccessor(stats).ToString());
  return text + "]}";
}

}  // namespace vexmo::backend
