#pragma once

#include "engine/motion/Animator.h"
#include "events/views/leagues/LeagueChest.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

class EventData;

// The chest of the room's league, which opens once when the score has reached it.
class LeagueChestController : public Component {
 public:
  // The first callback comes as the rewards are paid, the second when their popup has gone.
  void Init(const EventData& event, LeagueChestData chest, Action<> onSaveClaim, Action<> onClaimSuccess);
  void UpdateChest(int score, bool hasClaimed);

  void Awake() override { _openButton->OnClick.Add({this, &LeagueChestController::OnOpenChestClick}); }

  static constexpr auto Fields() {
    using C = LeagueChestController;
    return FieldTable(Field("chest", &C::_chest), Field("animator", &C::_animator),
                      Field("openButton", &C::_openButton));
  }

 private:
  void OnOpenChestClick();
  void RewardPlayer();
  void OnPopupHidden();

  Ref<LeagueChest> _chest;
  Ref<Animator> _animator;
  Ref<ui::VXButton> _openButton;
  std::string _claimId;
  Action<> _onSaveClaim, _onClaimSuccess;
};

}  // namespace vexmo::events
