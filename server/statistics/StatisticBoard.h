#pragma once

#include "connector/records/Statistics.h"
#include "server/statistics/StatisticPeriod.h"

namespace vexmo::server {

// One statistic in one period: what everybody has, and so who is ahead of whom.
class StatisticBoard {
 public:
  struct Limits {
    int top, above, below;
  };
  static constexpr Limits UsualLimits{50, 5, 5};

  // `rival` is 0 unless it is counted against one.
  StatisticBoard(Call& call, std::string name, const StatisticPeriod& period, int64_t rival = 0);
  // Throws a ServerError when there is none.
  static StatisticBoard WithId(Call& call, const std::string& fullLeaderboardId, const std::string& deviceZone);

  connector::GetStatisticsEntry Read(int64_t user) const;
  void Change(int64_t user, const connector::UpdateStatisticEntry& change) const;

  connector::LeaderboardInfo Info() const;
  connector::LeaderboardPositionResponse Position(int64_t user, const Limits& limits = UsualLimits) const;
  connector::StatisticLeaderboard Leaderboard(int64_t user, const Limits& limits = UsualLimits) const;

 private:
  std::vector<connector::LeaderboardEntryResponse> Rows(int64_t firstRank, int64_t lastRank) const;

  Call& _call;
  std::string _name;
  std::string _series;  // the name, and after a slash the calendar where that is a local one
  StatisticPeriod _period;
  int64_t _rival;
};

}  // namespace vexmo::server
