/*
 * Opens the bubble on a tap unless it is already active, and starts to close it when a touch goes
 * down.
 */
#include "ui/widgets/buttons/InfoButton.h"

#include "engine/input/Input.h"

namespace vexmo::ui {

void InfoButton::TriggerPopup() {
  if (!_infoTextPopup->Object().IsActive()) OpenPopup();
}

void InfoButton::LateUpdate() {
  if (Input::WentDown() && _infoTextPopup->Object().IsActive()) ClosePopup();
}

void InfoButton::OnDestroy() {
  // The button may have been destroyed first.
  if (_infoButton) _infoButton->OnClick.Remove({this, &InfoButton::TriggerPopup});
}

const Register<InfoButton> registered;

}  // namespace vexmo::ui
