/*
 * Shows the streak and gives the reward once, whether the player presses the button or the popup
 * is hidden in another way. Both routes end in Claim, where _hasClaimed lets only the first
 * through.
 */
#include "economy/daily/DailyRewardPopup.h"

#include "economy/daily/DailyRewardManager.h"
#include "ui/displayers/UIViewDisplayer.h"

namespace vexmo::economy {

void DailyRewardPopup::Awake() {
  UIViewController::Awake();
  OnHidden.Add({this, &DailyRewardPopup::Hidden});
  OnRefresh.Add({this, [this] {  // at midnight a streak may break
                   if (!_hasClaimed) _rewardDisplay->SetRewardDays();
                 }});
  _claimButton->OnClick.Add({this, &DailyRewardPopup::OnClaimClicked});
}

void DailyRewardPopup::SetModel(const ui::ViewModelRef& viewModel) {
  if (const auto model = ui::ModelAs<DailyRewardPopupModel>(viewModel)) _model = *model;
}

bool DailyRewardPopup::IsStillTrue() const {
  const auto* manager = DailyRewardManager::Instance();
  // Collecting makes CanClaim false, so without _hasClaimed the popup would stop being true
  // through its own claim.
  return _hasClaimed || !manager || manager->CanClaim();
}

void DailyRewardPopup::OnClaimClicked() {
  Claim();
  Navigateback();
}

void DailyRewardPopup::Hidden() {
  if (IsOpen()) return;  // only covered
  // The callback is taken out before it is called, so a second hiding can't call it again.
  std::exchange(_model.OnClosed, {})(true);
  Claim();
}

void DailyRewardPopup::Claim() {
  if (_model.ExternalClaim || std::exchange(_hasClaimed, true)) return;
  if (auto* manager = DailyRewardManager::Instance()) manager->GiveDailyReward();
}

const Register<DailyRewardPopup> registered;

}  // namespace vexmo::economy
