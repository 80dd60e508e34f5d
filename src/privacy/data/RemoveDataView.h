/*
 * Declares the view that offers the removal of data, asks for confirmation and lets a pending
 * removal be cancelled. The public methods follow the view's life, the protected ones react to the
 * status of the request, and the private ones handle input and switch the controls.
 */
#pragma once

#include "privacy/data/RemoveDataConfirmationView.h"
#include "privacy/data/RemoveDataModel.h"
#include "privacy/elements/InputTextElement.h"
#include "privacy/elements/ToggleElement.h"

namespace vexmo::privacy {

// Asks for the removal of the player's data, or counts down to it.
class RemoveDataView : public AbstractDataManagementView {
 public:
  void Open() override;
  void Dismiss() override;
  void Close() override;
  void Awake() override;

  static constexpr auto Fields() {
    using V = RemoveDataView;
    // Extends the base's table, so the base's own fields stay in it.
    return ExtendFields<AbstractDataManagementView>(
        Field("remove", &V::_removeButton), Field("cancel", &V::_cancelButton), Field("emailToggle", &V::_emailToggle),
        Field("email", &V::_emailInput), Field("confirmation", &V::_confirmationView));
  }

 protected:
  void OnDataRequestStatusResponse(const PrivacyResponseModel& answer) override;
  void ShowUnanswered() override;

 private:
  void OnEmailToggled(bool isOn);
  void OnEmailChanged(std::string text);
  void Remove();
  void CancelRemoval();
  void ShowDefault();
  void ShowPending();
  // The two flags are separate because a waiting screen offers neither button.
  void ShowControls(bool canRemove, bool canCancel);

  Ref<ButtonElement> _removeButton, _cancelButton;
  Ref<ToggleElement> _emailToggle;
  Ref<InputTextElement> _emailInput;
  Ref<RemoveDataConfirmationView> _confirmationView;
  // Optional, so that the view can exist before its model does.
  std::optional<RemoveDataModel> _model;
};

}  // namespace vexmo::privacy
