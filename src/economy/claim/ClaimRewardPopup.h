#pragma once

#include "economy/claim/ClaimRewardPopupFlowView.h"
#include "economy/claim/ClaimRewardPopupHeader.h"
#include "ui/views/UIViewController.h"

namespace vexmo::events {
class EventData;
}

namespace vexmo::economy {

struct ClaimRewardPopupData : ui::IViewModel {
  ClaimRewardPopupHeaderData PopupHeaderData;
  std::shared_ptr<events::EventData> EventData;  // behind the rewards, if one is
  std::vector<PartyRewardItem> Items;
  std::string ClaimId;  // see RewardClaim
  std::vector<RewardClaim> ClaimParts;
  Function<bool()> IsDue;  // none: always; else another device may collect them
  Action<> OnSaveClaim;    // once, at the first collect
  Action<> OnComplete;     // once, when the popup closes after that
  std::string TrackingReason;
};

// Collects any list of rewards.
class ClaimRewardPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override { _model = ui::ModelAs<ClaimRewardPopupData>(viewModel); }
  void Navigateback(bool triggeredByAndroidBack = false) override;
  bool IsStillTrue() const override;
  void Start() override;

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("popupHeader", &ClaimRewardPopup::_popupHeader),
                                          Field("flow", &ClaimRewardPopup::_flowView));
  }

 private:
  Ref<ClaimRewardPopupHeader> _popupHeader;
  Ref<ClaimRewardPopupFlowView> _flowView;
  std::shared_ptr<ClaimRewardPopupData> _model;
};

}  // namespace vexmo::economy
