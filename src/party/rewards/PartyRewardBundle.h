#pragma once

#include "economy/rewards/PartyRewardItem.h"

namespace vexmo::party {

// What a range of final positions earns. The first place is 0.
struct PartyRewardBundle {
  std::vector<economy::PartyRewardItem> Items;
  int FromPos = 0;
  int ToPos = 0;  // included

  // The first that covers the position, else the last. None only when there are no bundles.
  static const PartyRewardBundle* ForPosition(const std::vector<PartyRewardBundle>& bundles, int position);

  bool Covers(int position) const { return FromPos <= position && position <= ToPos; }
  void TrySetEventIcon(const questions::CategorySpriteMap* map);  // on its medals

  static constexpr auto Fields() {
    using B = PartyRewardBundle;
    return FieldTable(Field("Items", &B::Items), Field("FromPos", &B::FromPos), Field("ToPos", &B::ToPos));
  }
};

}  // namespace vexmo::party
