/*
 * Declares a popup that checks a deep link's parameters before it opens, and whose button handler
 * sits beside a coroutine that takes a reward claim.
 */
#pragma once

#include "economy/flight/CurrencyAnimationTarget.h"
#include "economy/rewards/RewardPayer.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "ui/views/UIViewController.h"

namespace vexmo::shell {

// Welcomes a player back who followed a campaign's link, once, with a gift of coins.
class ReActivationPopup : public ui::UIViewController {
 public:
  bool ValidateDeepLinkParameters(const DeepLinkParameters&) const override;
  void SetModel(const ui::ViewModelRef&) override;
  void Awake() override;

  static constexpr auto Fields() {
    using R = ReActivationPopup;
    return ExtendFields<UIViewController>(Field("play", &R::_playButton), Field("group", &R::_popupGroup),
                                          Field("counter", &R::_counter));
  }

 private:
  void OnPlayButtonPressed();
  // Takes the claim by value, because a coroutine's frame keeps its own copy across each co_await,
  // while a reference would depend on the caller's object.
  Routine GiveCoinsAnimation(economy::RewardClaim gift);

  Ref<Button> _playButton;
  Ref<CanvasGroup> _popupGroup;
  Ref<economy::CurrencyAnimationTarget> _counter;
};

}  // namespace vexmo::shell
