/*
 * Declares a popup with one button, whose model carries nothing but the callback to run on
 * acceptance.
 */
#pragma once

#include "ui/views/UIViewController.h"

namespace vexmo::ui {

struct AccessibilityTermsOfServicePopupModel : IViewModel {
  Action<> AcceptedCallback;

  bool IsValid() const { return true; }
};

// The terms for players who have them read out.
class AccessibilityTermsOfServicePopup : public UIViewController {
 public:
  void SetModel(const ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("acceptButton", &AccessibilityTermsOfServicePopup::_acceptButton));
  }

 private:
  void OnAcceptPressed();

  Ref<Button> _acceptButton;
  // Kept from SetModel until the tap; it may be null, which is checked before the callback is run.
  std::shared_ptr<AccessibilityTermsOfServicePopupModel> _model;
};

}  // namespace vexmo::ui
