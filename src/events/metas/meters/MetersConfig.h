/*
 * Defines what is configured for the meters and what is saved of a player's way through them.
 * CurrentMeterIndex moves along Meters as they fill, and ClaimRewardIndex follows it as the
 * rewards are collected. Join merges the states of two devices so that neither loses progress.
 */
#pragma once

#include "economy/rewards/PartyRewardItem.h"
#include "events/model/ComponentConfigs.h"

namespace vexmo::events {

struct MeterData {
  // Before Meter::FullHeight enlarges it for a taller page.
  float Height = 0;
  int MaxScore = 0;  // that fills it
  float RewardScale = 0;
  std::vector<economy::PartyRewardItem> Reward;

  static constexpr auto Fields() {
    using D = MeterData;
    return FieldTable(Field("Height", &D::Height), Field("MaxScore", &D::MaxScore),
                      Field("RewardScale", &D::RewardScale), Field("Reward", &D::Reward));
  }
};

struct MetersConfig {
  bool SkipMeta = false;  // only games and the leaderboard
  std::vector<MeterData> Meters;
  std::vector<LevelConfig> Levels;  // one for each meter; the last one repeats

  int MeterCount() const { return int(Meters.size()); }

  static constexpr auto Fields() {
    using C = MetersConfig;
    return FieldTable(Field("SkipMeta", &C::SkipMeta), Field("Meters", &C::Meters), Field("Levels", &C::Levels));
  }
};

struct MetersCustomPlayerState {
  int CurrentMeterIndex = 0;  // the number of meters once all are full
  int ClaimRewardIndex = 0;   // so many rewards are claimed
  int CurrentMeterScore = 0;
  int LastMeterScore = 0;  // that the screen has shown
  // Starts at -1 so that meter 0 also counts as newly started at its first play.
  int LastPlayedMeterIndex = -1;
  int TimesPlayed = 0;
  bool HasSeenNoMetaLeaderboardMessage = false;

  void Join(const MetersCustomPlayerState& other) {  // of the same player's other device
    // The index counts before the score: meter 2 with 10 points is further than meter 1 with 90.
    // The three values move together, as a score means nothing without its meter.
    if (std::pair(CurrentMeterIndex, CurrentMeterScore) < std::pair(other.CurrentMeterIndex, other.CurrentMeterScore)) {
      CurrentMeterIndex = other.CurrentMeterIndex;
      CurrentMeterScore = other.CurrentMeterScore;
      LastMeterScore = other.LastMeterScore;
    }
    // Taken by itself, since the device that is behind in the meters may be ahead in claims.
    ClaimRewardIndex = std::max(ClaimRewardIndex, other.ClaimRewardIndex);
    LastPlayedMeterIndex = std::max(LastPlayedMeterIndex, other.LastPlayedMeterIndex);
    // The larger, not the sum, because both counts may include the same plays: 5 and 6 give 6.
    TimesPlayed = std::max(TimesPlayed, other.TimesPlayed);
    HasSeenNoMetaLeaderboardMessage |= other.HasSeenNoMetaLeaderboardMessage;
  }

  static constexpr auto Fields() {
    using S = MetersCustomPlayerState;
    return FieldTable(Field("CurrentMeterIndex", &S::CurrentMeterIndex),
                      Field("ClaimRewardIndex", &S::ClaimRewardIndex),
                      Field("CurrentMeterScore", &S::CurrentMeterScore), Field("LastMeterScore", &S::LastMeterScore),
                      Field("LastPlayedMeterIndex", &S::LastPlayedMeterIndex), Field("TimesPlayed", &S::TimesPlayed),
                      Field("HasSeenNoMetaLeaderboardMessage", &S::HasSeenNoMetaLeaderboardMessage));
  }
};

}  // namespace vexmo::events
