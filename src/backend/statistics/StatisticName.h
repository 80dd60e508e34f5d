#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace vexmo::backend {

// Which one of the statistics with a prefix: a category, a leaderboard, a language.
struct StatisticSuffix {
  std::string String = "default";

  friend bool operator==(const StatisticSuffix&, const StatisticSuffix&) = default;
};

struct StatisticName {
  std::string Prefix;
  std::string Suffix;

  static StatisticName Of(std::string prefix, std::string suffix);  // the default one for an empty suffix
  static StatisticName FromName(std::string_view text);             // as the server writes it
  std::string ToString() const { return Prefix + ":" + Suffix; }

  friend auto operator<=>(const StatisticName&, const StatisticName&) = default;
};

struct StatisticOwner {
  std::string Type;
  std::string Id;

  static StatisticOwner FromUserId(int64_t userId) { return {"user", std::to_string(userId)}; }
  std::string ToString() const { return Type + ":" + Id; }

  friend bool operator==(const StatisticOwner&, const StatisticOwner&) = default;
};

using RankingOwner = StatisticOwner;

struct LeaderboardId {
  std::string String;

  friend bool operator==(const LeaderboardId&, const LeaderboardId&) = default;
};

}  // namespace vexmo::backend
