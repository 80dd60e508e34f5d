/*
 * Declares a row of reward slots whose slots and layout group come in through the field table. The
 * number of slots therefore doesn't follow the number of items.
 */
#pragma once

#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/LineLayoutGroup.h"
#include "party/rewards/RewardDisplay.h"

namespace vexmo::party {

// The items of a bundle side by side: the template "RewardRow". What it has no slot for is left out.
class RewardDisplayController : public Component {
 public:
  static bool IsRewardMedal(std::optional<economy::PartyRewardItemType> type);

  void UpdateDisplays(const std::vector<economy::PartyRewardItem>& items);
  // An empty list hands null to each slot, so the slots themselves stay in the row.
  void ClearRewards() { UpdateDisplays({}); }
  void SetFontColor(const Colour& colour);
  void SetVerticalOffset(float medalOffset, float regularOffset);
  void SetAlignment(Place alignment) { _layoutGroup->Alignment = alignment; }
  // A slot the row doesn't have makes at() throw std::out_of_range.
  GameObject& GetContainer(size_t slot) const { return _rewardDisplays.at(slot)->GetContainer(); }
  LineLayoutGroup& LayoutGroup() const { return *_layoutGroup; }
  const std::vector<Ref<RewardDisplay>>& RewardDisplays() const { return _rewardDisplays; }

  static constexpr auto Fields() {
    using C = RewardDisplayController;
    return FieldTable(Field("slots", &C::_rewardDisplays), Field("layout", &C::_layoutGroup),
                      Field("medalOffset", &C::_medalOffset), Field("regularOffset", &C::_regularOffset));
  }

 private:
  std::vector<Ref<RewardDisplay>> _rewardDisplays;
  Ref<LineLayoutGroup> _layoutGroup;
  // Kept so that UpdateDisplays can place new rewards without being given the offsets again.
  float _medalOffset = 0, _regularOffset = 0;
};

}  // namespace vexmo::party
