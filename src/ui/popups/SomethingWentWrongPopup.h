/*
 * A popup with a close and a try-again button, whose presses run the actions in its model.
 * SetModel stores the model, hooks up both buttons and shows the second only if OnTryAgain is set.
 */
#pragma once

#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::ui {

struct SomethingWentWrongPopupData : IViewModel {
  Action<> OnClose;
  Action<> OnTryAgain;  // none: there is no second try

  // Holds even without actions, as a model with no OnTryAgain is a normal case.
  bool IsValid() const { return true; }
};

// Leaves its closing to what its buttons call.
class SomethingWentWrongPopup : public UIViewController {
 public:
  void SetModel(const ViewModelRef& viewModel) override;
  void Navigateback(bool triggeredByAndroidBack = false) override;

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("closeButton", &SomethingWentWrongPopup::_closeButton),
                                          Field("tryAgainButton", &SomethingWentWrongPopup::_tryAgainButton));
  }

 private:
  void OnCloseButtonClicked();
  void OnTryAgainClicked();

  Ref<VXButton> _closeButton, _tryAgainButton;
  // Empty until SetModel, so the handlers check it first.
  std::shared_ptr<SomethingWentWrongPopupData> _data;
};

}  // namespace vexmo::ui
