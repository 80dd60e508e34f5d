#pragma once

#include "economy/daily/DailyRewardDisplay.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::economy {

struct DailyRewardPopupModel : ui::IViewModel {
  bool ExternalClaim = false;  // whoever opens the popup gives the reward
  Action<bool> OnClosed;
};

// Shows the streak and collects today's reward, however it is closed.
class DailyRewardPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  bool IsStillTrue() const override;
  void Awake() override;

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("display", &DailyRewardPopup::_rewardDisplay),
                                          Field("claimButton", &DailyRewardPopup::_claimButton));
  }

 private:
  void OnClaimClicked();
  void Hidden();
  void Claim();

  Ref<DailyRewardDisplay> _rewardDisplay;
  Ref<ui::VXButton> _claimButton;
  DailyRewardPopupModel _model;
  bool _hasClaimed = false;
};

}  // namespace vexmo::economy
