#pragma once

#include "economy/claim/ClaimRewardPopupFlowView.h"
#include "economy/claim/ClaimRewardPopupHeader.h"
#include "events/views/claim/ClaimEventPopupStartView.h"
#include "tracking/typed/GameMode.h"
#include "ui/views/UIViewController.h"

namespace vexmo::events {

class EventData;

// Exactly one of its callbacks comes, when the popup closes.
struct ClaimEventPopupData : ui::IViewModel {
  std::shared_ptr<events::EventData> EventData;
  int Position = -1;            // from 0; below that the popup works it out
  bool SkipStartView = false;   // straight to the rewards, if there are any
  Action<> Finished;            // the event is claimed, with a reward or without
  Action<> Abandoned;           // it isn't, and can be claimed later
  tracking::GameMode GameMode;  // one that ends with the popup
};

// The end of an event: tells the place, saves the new league and the claim, and pays the rewards.
class ClaimEventPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override { _model = ui::ModelAs<ClaimEventPopupData>(viewModel); }
  void Navigateback(bool triggeredByAndroidBack = false) override;
  bool IsStillTrue() const override;
  void Start() override;

  static constexpr auto Fields() {
    using P = ClaimEventPopup;
    return ExtendFields<UIViewController>(Field("panel", &P::_panel), Field("popupHeader", &P::_popupHeader),
                                          Field("startView", &P::_startView), Field("flow", &P::_claimFlowView));
  }

 private:
  void OnClaimPosition(int position);
  void StartPopupFlow(int position);
  void SavePromotion();
  void SaveClaimed();
  void ReportEnd();

  Ref<GameObject> _panel;
  Ref<economy::ClaimRewardPopupHeader> _popupHeader;
  Ref<ClaimEventPopupStartView> _startView;
  Ref<economy::ClaimRewardPopupFlowView> _claimFlowView;
  std::shared_ptr<ClaimEventPopupData> _model;  // until the end is reported
  bool _isClaimed = false;
};

}  // namespace vexmo::events
