/*
 * Describes one reward as a type, an amount and, for products, an id. The type's names are listed
 * beside the enum so that it can be matched with text, and Fields names the members that make up
 * its data. Map stays out of that table, being a pointer to an object that lives elsewhere.
 */
#pragma once

#include <array>
#include <string>

#include "engine/data/Fields.h"

namespace vexmo::questions {
class CategorySpriteMap;
}

namespace vexmo::economy {

// The three badges must stay next to each other, from bronze to gold, because IsBadge tests a
// range.
enum class PartyRewardItemType { XP, Tickets, Coins, BadgeBronze, BadgeSilver, BadgeGold, Product, Stars };

constexpr auto Enumerators(PartyRewardItemType) {
  using enum PartyRewardItemType;
  // A new enumerator needs its own line here, since nothing derives these names from the enum.
  return std::to_array<std::pair<std::string_view, PartyRewardItemType>>({{"XP", XP},
                                                                          {"Tickets", Tickets},
                                                                          {"Coins", Coins},
                                                                          {"BadgeBronze", BadgeBronze},
                                                                          {"BadgeSilver", BadgeSilver},
                                                                          {"BadgeGold", BadgeGold},
                                                                          {"Product", Product},
                                                                          {"Stars", Stars}});
}

// One reward, of a party or of any other mode.
struct PartyRewardItem {
  PartyRewardItemType RewardType = PartyRewardItemType::XP;
  int Amount = 0;
  std::string Id;                                     // of a product
  const questions::CategorySpriteMap* Map = nullptr;  // a medal shows its category

  PartyRewardItemType GetItemType() const { return RewardType; }
  bool IsRewardType(PartyRewardItemType type) const { return RewardType == type; }
  bool IsBadge() const {
    // Tickets and Product lie just outside the range, so neither counts as a badge.
    return RewardType >= PartyRewardItemType::BadgeBronze && RewardType <= PartyRewardItemType::BadgeGold;
  }

  static constexpr auto Fields() {
    return FieldTable(Field("RewardType", &PartyRewardItem::RewardType), Field("Amount", &PartyRewardItem::Amount),
                      Field("Id", &PartyRewardItem::Id));
  }
};

}  // namespace vexmo::economy
