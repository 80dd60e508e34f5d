/*
 * Leads the player through a claim's payable items. ShowNextReward presents one, a tap pays it
 * through RewardPlayer, and OnCollected drops it and starts the next round, until _left is empty
 * and the button leads home. The steps are chained by callbacks, and the button is off from the
 * tap until the next reward has been revealed.
 */
#include "economy/claim/ClaimRewardPopupFlowView.h"

#include "services/texts/ScriptLocalization.h"

namespace vexmo::economy {

void ClaimRewardPopupFlowView::Init(RewardClaim claim, Action<> onComplete) {
  _claim = std::move(claim);
  _onComplete = std::move(onComplete);
  _hasClaimed = false;
  _left.clear();
  // Indexes are kept because PayItem takes one. With items 0, 1 and 2, of which 1 isn't payable,
  // _left is {0, 2}: 2 is presented first, then 0.
  for (size_t index = 0; index < _claim.Items.size(); ++index)
    if (RewardPayer::IsPayable(_claim.Items[index].RewardType)) _left.push_back(index);

  Object().SetActive(true);
  _title->Content = services::Localisation::Text("general_claim_reward");
  // Keeps OnButton the only listener when Init runs again.
  _button->OnClick.Clear();
  _button->OnClick.Add({this, &ClaimRewardPopupFlowView::OnButton});
  ShowNextReward();
}

void ClaimRewardPopupFlowView::Show(float delay) {
  Object().SetActive(true);
  Tween::Alpha(*_group, 1, 0.4).From(0).Delay(delay);
}

void ClaimRewardPopupFlowView::SetState(FlowState state) {
  _state = state;
  const bool isCollect = state == FlowState::Collect;
  _buttonTint->SetOverrideColor(isCollect ? _collectColor : _homeColor);
  _button->Text->Content = isCollect ? Terms::party_reward_collect() : services::Localisation::Text(_homeTerm);
  Tween::Alpha(*_title, isCollect ? 1 : 0, 0.15);
}

// It takes taps only between ShowButton and HideButton.
Tween ClaimRewardPopupFlowView::HideButton() {
  _buttonGroup->IsInteractable = false;
  // A fade-in still under way would work against this fade-out.
  Tween::StopAllOf(*_buttonGroup);
  return Tween::Alpha(*_buttonGroup, 0, 0.1);
}

void ClaimRewardPopupFlowView::ShowButton() {
  _buttonGroup->IsInteractable = true;
  Tween::Alpha(*_buttonGroup, 1, 0.25);
}

void ClaimRewardPopupFlowView::ShowNextReward() {
  SetState(_left.empty() ? FlowState::Home : FlowState::Collect);
  if (_left.empty()) return ShowButton();
  HideButton().OnComplete({this, [this] {
                             const PartyRewardItem& item = _claim.Items[_left.back()];
                             _rewardAnimation->ShowReward(item.RewardType, GetSpriteForItem(_currencyData, item),
                                                          item.Amount, {this, &ClaimRewardPopupFlowView::ShowButton});
                           }});
}

void ClaimRewardPopupFlowView::OnButton() {
  MakeClaim();  // also of a level without rewards
  // The callback is moved out before it runs, so the view gives it up after one use.
  if (_state == FlowState::Home) return std::exchange(_onComplete, {})();
  HideButton().OnComplete({this, &ClaimRewardPopupFlowView::RewardPlayer});
}

void ClaimRewardPopupFlowView::MakeClaim() {
  if (!std::exchange(_hasClaimed, true)) RewardPayer::Instance().Claim(_claim, *this);
}

void ClaimRewardPopupFlowView::RewardPlayer() {
  // The type may have no row in the table, and then the payment gets no counter.
  const CurrencySpriteData* data = FindCurrencyData(_currencyData, _claim.Items[_left.back()].RewardType);
  RewardPayer::Instance().PayItem(_claim, _left.back(), data ? data->CurrencyCounter.Get() : nullptr,
                                  _rewardAnimation->RewardPosition());
  _rewardAnimation->AnimateOutAmount();
  _rewardAnimation->CollectReward({this, &ClaimRewardPopupFlowView::OnCollected});
}

void ClaimRewardPopupFlowView::OnCollected() {
  // Dropped only now, because the reveal and RewardPlayer both go by _left.back().
  _left.pop_back();
  ShowNextReward();
}

const Register<ClaimRewardPopupFlowView> registered;

}  // namespace vexmo::economy
