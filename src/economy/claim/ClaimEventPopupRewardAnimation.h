#pragma once

#include "economy/claim/ClaimEventChestAnimationController.h"
#include "economy/rewards/PartyRewardItem.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"

namespace vexmo::economy {

// Reveals one reward at a time, an amount of a currency or a product in a box: the template "RewardReveal".
class ClaimEventPopupRewardAnimation : public Component {
 public:
  void ShowReward(PartyRewardItemType type, const SpriteRef& sprite, int amount, Action<> onShown);
  void CollectReward(Action<> onCollected);
  void AnimateOutAmount();  // a check mark takes its place
  Vector2 RewardPosition() const { return _currencyImage->Transform().Position(); }

  static constexpr auto Fields() {
    using A = ClaimEventPopupRewardAnimation;
    return FieldTable(Field("chest", &A::_chest), Field("currencyGroup", &A::_currencyGroup),
                      Field("currencyImage", &A::_currencyImage), Field("amount", &A::_amountText),
                      Field("checkMark", &A::_checkMark), Field("group", &A::_group));
  }

 private:
  Routine Reveal(bool isProduct, SpriteRef sprite, int amount, Action<> onShown);

  Ref<ClaimEventChestAnimationController> _chest;
  Ref<GameObject> _currencyGroup;
  Ref<Image> _currencyImage;
  Ref<Text> _amountText;
  Ref<Image> _checkMark;
  Ref<CanvasGroup> _group;
  int _boxNr = 0;  // products shown so far
};

}  // namespace vexmo::economy
