/*
 * Holds the records of a player's level, stars and party medals. Each lists its values in Fields,
 * many of them with the rule by which two copies are merged, so changing a rule there changes what
 * survives when devices differ. Level and stars are held through a shared pointer, so that two
 * documents can refer to one record.
 */
#pragma once

#include <numeric>

#include "connector/Request.h"
#include "engine/data/MergedFields.h"

namespace vexmo::account {

using connector::OptionalText;

// The player's level, and the stars that lead to the next one.
struct Progress {
  int level = 1;
  int stars = 0;
  int starsSpentOnLevelUp = 0;
  int starsFromCurrency = 0;
  int starsFromDevTool = 0;
  bool hasCheckedFramesUnlocked = false;
  // Unset differs from empty: the merge of the public document fills in an unset list and leaves
  // an empty one alone.
  std::optional<std::vector<std::string>> unlockedFeatures;  // such as "chat"

  // With 25 stars of which 20 are spent, 5 count towards the next level.
  int StarsSinceLevelUp() const { return stars - starsSpentOnLevelUp; }

  static constexpr auto Fields() {
    using P = Progress;
    return FieldTable(merge::Higher("level", &P::level), merge::Sum("stars", &P::stars),
                      Field("starsSinceLevelUp", &P::StarsSinceLevelUp),
                      merge::Higher("starsSpentOnLevelUp", &P::starsSpentOnLevelUp),
                      merge::Higher("starsFromCurrency", &P::starsFromCurrency),
                      merge::Higher("starsFromDevTool", &P::starsFromDevTool),
                      merge::Higher("hasCheckedFramesUnlocked", &P::hasCheckedFramesUnlocked),
                      merge::Each("unlockedFeatures", &P::unlockedFeatures));
  }
};

// The public document and its backup share one record, which is always there.
using SharedProgress = std::shared_ptr<Progress>;
// Reads into a new record and not into the present one, which another document may share.
inline void ReadJson(const Json& json, SharedProgress& progress) {
  progress = std::make_shared<Progress>();
  FromJson(json, *progress);
}

// Medals in the party mode.
struct PartyProgressionData {
  OptionalText Key;
  OptionalText Title;
  std::vector<int> Medals = {0, 0, 0};

  int NumMedals() const { return std::accumulate(Medals.begin(), Medals.end(), 0); }

  static constexpr auto Fields() {
    using D = PartyProgressionData;
    return FieldTable(Field("Key", &D::Key), Field("Title", &D::Title), merge::Sum("Medals", &D::Medals));
  }
};

struct PartyProgressionDataMain : PartyProgressionData {
  static constexpr const char* MainKey = "party_main_progress";

  int Level = 0;
  float LevelProgress = 0;
  int XP = 0;

  static PartyProgressionDataMain MakeMain() {
    PartyProgressionDataMain main;
    main.Key = MainKey;
    return main;
  }

  // Level and LevelProgress are compared as a pair, so level 4 with progress 0.1 counts as further
  // than level 3 with 0.9.
  static constexpr auto Reached = merge::By<"Level", "LevelProgress">;

  static constexpr auto Fields() {
    using D = PartyProgressionDataMain;
    return ExtendFields<PartyProgressionData>(merge::Further("Level", &D::Level, D::Reached),
                                              merge::Further("LevelProgress", &D::LevelProgress, D::Reached),
                                              merge::Sum("XP", &D::XP));
  }
};

}  // namespace vexmo::account
