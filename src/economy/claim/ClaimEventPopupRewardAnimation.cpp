/*
 * Reveals one reward at a time in a single group. ShowReward fades the group out, swaps the
 * content while it is invisible, fades it back in and then calls onShown. CollectReward opens the
 * box, if one is up, and calls back after a delay of 1.
 */
#include "economy/claim/ClaimEventPopupRewardAnimation.h"

#include "engine/motion/Tween.h"

namespace vexmo::economy {

void ClaimEventPopupRewardAnimation::ShowReward(PartyRewardItemType type, const SpriteRef& sprite, int amount,
                                                Action<> onShown) {
  StartRoutine(Reveal(type == PartyRewardItemType::Product, sprite, amount, std::move(onShown)));
}

Routine ClaimEventPopupRewardAnimation::Reveal(bool isProduct, SpriteRef sprite, int amount, Action<> onShown) {
  co_await Tween::Alpha(*_group, 0, 0.2);
  _currencyGroup->SetActive(!isProduct);
  _chest->Object().SetActive(isProduct);
  if (isProduct) {
    _chest->Reset(sprite, _boxNr++);
  } else {
    _currencyImage->SetSprite(sprite);
    _amountText->Content = std::to_string(amount);
    // AnimateOutAmount leaves the amount at alpha 0 and the check mark at 1, so both are put back
    // for the next currency.
    _amountText->SetAlpha(1);
    _checkMark->SetAlpha(0);
  }
  co_await Tween::Alpha(*_group, 1, 0.3).Delay(0.2);
  onShown();
}

void ClaimEventPopupRewardAnimation::CollectReward(Action<> onCollected) {
  if (_chest->IsActiveAndEnabled()) _chest->OpenChest();
  CallAfter(1, std::move(onCollected));
}

void ClaimEventPopupRewardAnimation::AnimateOutAmount() {
  Tween::InOrder({Tween::Alpha(*_amountText, 0, 0.25), Tween::Alpha(*_checkMark, 1, 0.25)});
}

const Register<ClaimEventPopupRewardAnimation> registered;

}  // namespace vexmo::economy
