#pragma once

#include "economy/claim/ClaimEventPopupRewardAnimation.h"
#include "economy/claim/CurrencySpriteData.h"
#include "economy/rewards/RewardPayer.h"
#include "ui/widgets/buttons/CustomTintedButton.h"

namespace vexmo::economy {

// Presents rewards one at a time, the last one first, and pays each at a tap: the template "ClaimFlow".
class ClaimRewardPopupFlowView : public Component {
 public:
  // The claim is made, and its Record called, at the first tap.
  void Init(RewardClaim claim, Action<> onComplete);
  void Show(float delay);
  bool HasClaimed() const { return _hasClaimed; }

  static constexpr auto Fields() {
    using F = ClaimRewardPopupFlowView;
    return FieldTable(Field("title", &F::_title), Field("button", &F::_button), Field("buttonTint", &F::_buttonTint),
                      Field("group", &F::_group), Field("buttonGroup", &F::_buttonGroup),
                      Field("currencies", &F::_currencyData), Field("collectColor", &F::_collectColor),
                      Field("homeColor", &F::_homeColor), Field("homeTerm", &F::_homeTerm),
                      Field("reveal", &F::_rewardAnimation));
  }

 private:
  enum class FlowState { Collect, Home };

  void SetState(FlowState state);
  void ShowNextReward();
  void OnButton();
  void MakeClaim();
  void RewardPlayer();
  void OnCollected();
  Tween HideButton();
  void ShowButton();

  Ref<Text> _title;
  Ref<ui::VXButton> _button;
  Ref<ui::CustomTintedButton> _buttonTint;
  Ref<CanvasGroup> _group, _buttonGroup;
  std::vector<CurrencySpriteData> _currencyData;
  Ref<ui::TwoColorTintedColor> _collectColor, _homeColor;
  std::string _homeTerm = "GENERAL_BACK";
  Ref<ClaimEventPopupRewardAnimation> _rewardAnimation;

  RewardClaim _claim;
  Action<> _onComplete;
  std::vector<size_t> _left;  // of the claim's items; the last one is presented
  FlowState _state = FlowState::Collect;
  bool _hasClaimed = false;
};

}  // namespace vexmo::economy
