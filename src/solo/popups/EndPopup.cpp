#include "solo/popups/EndPopup.h"

namespace vexmo::solo {

const RegisterComponent<EndPopup> endPopup("EndPopup");

void EndPopup::Awake() {
  UIViewController::Awake();
  _backButton->OnClick.Add({this, [this] { Navigateback(); }});
}

}  // namespace vexmo::solo
