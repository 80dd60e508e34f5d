#include "shell/popups/SentInvitePopup.h"

namespace vexmo::shell {

const RegisterComponent<SentInvitePopup> sentInvitePopup("SentInvitePopup");

void SentInvitePopup::Awake() {
  TextPopup::Awake();
  _closeButton->OnClick.Add({this, [this] { Answer(PopupResult::Accept); }});
  _removeInviteButton->OnClick.Add({this, [this] { Answer(PopupResult::Decline); }});
}

}  // namespace vexmo::shell
