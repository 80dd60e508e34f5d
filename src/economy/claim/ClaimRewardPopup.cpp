/*
 * Turns the model into a RewardClaim at Start and hands it to the flow view, which calls
 * Navigateback at its end.
 */
#include "economy/claim/ClaimRewardPopup.h"

namespace vexmo::economy {

void ClaimRewardPopup::Start() {
  UIViewController::Start();
  if (!_model) return;
  _popupHeader->Init(_model->PopupHeaderData);
  RewardClaim claim{.Id = _model->ClaimId, .Items = _model->Items, .Record = _model->OnSaveClaim};
  if (!_model->TrackingReason.empty()) claim.Reason = _model->TrackingReason;
  claim.Parts = _model->ClaimParts;
  _flowView->Init(std::move(claim), {this, [this] { Navigateback(); }});
  _flowView->Show(0.2f);
}

bool ClaimRewardPopup::IsStillTrue() const {
  // Once claimed, the popup stays true, whatever IsDue says by then.
  return !_model || !_model->IsDue || _model->IsDue() || _flowView->HasClaimed();
}

void ClaimRewardPopup::Navigateback(bool triggeredByAndroidBack) {
  // Taking the model out first lets OnComplete run at most once, even if Navigateback is called
  // again.
  const auto model = std::exchange(_model, nullptr);
  const bool hasClaimed = _flowView && _flowView->HasClaimed();
  UIViewController::Navigateback(triggeredByAndroidBack);
  if (model && hasClaimed) model->OnComplete();
}

const Register<ClaimRewardPopup> registered;

}  // namespace vexmo::economy
