#pragma once

#include "shell/popups/TextPopup.h"

namespace vexmo::shell {

struct PushNotificationsViewModel : TextPopupModel {};

// Says what pushes are good for before the device asks whether they may come.
class PushNotificationsPopup : public TextPopup {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Decline() { Answer(PopupResult::Decline); }

  static constexpr auto Methods() {
    return ExtendMethods<TextPopup>(Method("Decline", &PushNotificationsPopup::Decline));
  }

 protected:
  void Confirm() override;
};

}  // namespace vexmo::shell
