#pragma once

#include <deque>

#include "economy/rewards/RewardPayer.h"
#include "engine/canvas/CanvasGroup.h"
#include "party/model/PartyProgressionManager.h"
#include "party/rewards/RewardAnimator.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::party {

class PartyEventData;

// Hands out the rewards of a party item by item: the template "ClaimRewardOverlay".
class ClaimRewardController : public Component {
 public:
  // Experience flies, and the first of it arrives in so many seconds: for the display below "Xp".
  Event<const PartyXPChangeData&, float> OnXpGained;

  // Makes all that the place wins the player's, medal, experience and level boxes too, so that nothing is lost if the
  // game ends before the hand-out. Call it together with recording the claim.
  void Credit(const PartyEventData& event, int position);
  bool HasXpToShow() const { return !_xpGains.empty(); }

  void SetActive(bool active, Action<> done = {});
  // Shows what was credited. `finished` always comes, once; then the overlay fades.
  void StartClaimProcedure(const PartyEventData& event, int position, Action<> finished);

  static constexpr auto Fields() {
    using C = ClaimRewardController;
    return FieldTable(Field("rewardAnimator", &C::_rewardAnimator), Field("group", &C::_canvasGroup),
                      Field("targetBadge", &C::_targetBadge), Field("targetXp", &C::_targetXp),
                      Optional("loader", &C::_loader));
  }

 private:
  Routine HandOut(economy::RewardClaim claim, Action<> finished);
  void HandOutItem(const economy::RewardClaim& claim, size_t index, const Action<>& done);

  Ref<RewardAnimator> _rewardAnimator;
  Ref<CanvasGroup> _canvasGroup;
  Ref<GameObject> _targetBadge, _targetXp;
  Ref<ui::LoaderSmall> _loader;
  std::deque<PartyXPChangeData> _xpGains;  // credited, not yet shown
};

}  // namespace vexmo::party
