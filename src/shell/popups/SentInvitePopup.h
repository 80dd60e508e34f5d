#pragma once

#include "shell/popups/TextPopup.h"

namespace vexmo::shell {

struct SentInvitePopupViewModel : TextPopupModel {
  std::string RoomId;

  bool IsStillTrue() const override;
};

// An invitation that nobody has answered yet: Accept keeps it, Decline withdraws it.
class SentInvitePopup : public TextPopup {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override { Present<SentInvitePopupViewModel>(viewModel); }
  void Awake() override;

  static constexpr auto Fields() {
    return ExtendFields<TextPopup>(Field("close", &SentInvitePopup::_closeButton),
                                   Field("removeInvite", &SentInvitePopup::_removeInviteButton));
  }

 private:
  Ref<Button> _closeButton, _removeInviteButton;
};

}  // namespace vexmo::shell
