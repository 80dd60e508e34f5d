#include "privacy/elements/UserIdElement.h"

#include "platform/Clipboard.h"
#include "privacy/hub/ZephCenterSettings.h"

namespace vexmo::privacy {

void UserIdElement::OnEnable() {
  ButtonIcon()->SetSprite(_clipboardCopyIcon);
  SetText(fmt::format("Id:  {}", ZephCenterSettings::Instance().UserId));
}

void UserIdElement::Copy() {
  platform::Clipboard::Get().SetText(std::to_string(ZephCenterSettings::Instance().UserId));
  ButtonIcon()->SetSprite(_clipboardCopiedIcon);
}

const Register<UserIdElement> registered;

}  // namespace vexmo::privacy
