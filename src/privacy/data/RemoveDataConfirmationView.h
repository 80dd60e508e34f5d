/*
 * Declares a card that asks one question at a time and answers through a stored action, with true
 * for the confirm button only.
 */
#pragma once

#include "privacy/data/AbstractDataManagementView.h"

namespace vexmo::privacy {

// The last question before a removal.
class RemoveDataConfirmationView : public AbstractDataManagementView {
 public:
  void Ask(const std::string& email, Action<bool> answered);
  // Leaving by the close button or the back key counts as a refusal, so the asker is told false
  // and not left waiting.
  void Dismiss() override { Answer("remove_data_close_button", false); }
  void Awake() override;

  static constexpr auto Fields() {
    using V = RemoveDataConfirmationView;
    return ExtendFields<AbstractDataManagementView>(Field("confirm", &V::_confirmButton),
                                                    Field("cancel", &V::_cancelButton));
  }

 private:
  void Answer(std::string_view interaction, bool isConfirmed);

  Ref<ButtonElement> _confirmButton, _cancelButton;
  Action<bool> _answered;
};

}  // namespace vexmo::privacy
