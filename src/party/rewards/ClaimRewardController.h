#pragma once

#include "economy/rewards/RewardPayer.h"
#include "engine/canvas/CanvasGroup.h"
#include "party/rewards/RewardAnimator.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::party {

class PartyEventData;
struct PartyXPChangeData;

// Hands out the rewards of a party item by item: the template "ClaimRewardOverlay".
class ClaimRewardController : public Component {
 public:
  // Experience was added, and the first of it arrives in so many seconds: for the display below "Xp".
  Event<const PartyXPChangeData&, float> OnXpGained;

  // What the place pays. Whoever records the claim before the hand-out gives this to RewardPayer::Claim first, with
  // this overlay as the presenter, so that nothing is lost in between.
  static economy::RewardClaim ClaimFor(const PartyEventData& event, int position);

  void SetActive(bool active, Action<> done = {});
  // Counts the medal and pays. `finished` always comes, once; then the overlay fades.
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
};

}  // namespace vexmo::party
