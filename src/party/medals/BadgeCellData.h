#pragma once

#include <array>

#include "account/state/Progress.h"
#include "questions/categories/CategorySpriteMap.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::party {

// One category in the list of medals.
struct PartyBadgeData {
  using Counts = std::array<int, 3>;  // gold, silver, bronze

  const questions::CategorySpriteMap* CategorySpriteMap = nullptr;
  std::string CategoryName;
  Counts Medals{};
  bool SpecialCategory = false;
  vexmo::Action<> Action;  // opens its party, while one runs

  // Another player's record holds whatever their game wrote.
  static Counts CountsOf(const account::PartyProgressionData& progression) {
    Counts counts{};
    for (size_t place = 0; place < std::min(counts.size(), progression.Medals.size()); ++place)
      counts[place] = std::max(progression.Medals[place], 0);
    return counts;
  }
  int64_t MedalScore() const { return Medals[0] * int64_t(1'000'000) + Medals[1] * int64_t(1'000) + Medals[2]; }
};

struct BadgeRowData {
  static constexpr size_t Length = 3;
  std::vector<PartyBadgeData> Badges;
};

struct ActiveListDataBadgeRow : ui::FixedCellData<455>, BadgeRowData {};
struct ListDataBadgeRow : ui::FixedCellData<327>, BadgeRowData {};
struct NoBadgesCellData : ui::FixedCellData<450> {};

}  // namespace vexmo::party
