#include "privacy/elements/LogoSelector.h"

#include "privacy/hub/ZephCenterSettings.h"

namespace vexmo::privacy {

const RegisterComponent<LogoSelector> registered("LogoSelector");

void LogoSelector::Awake() {
  _image->SetSprite(ZephCenterSettings::Instance().GetCompany() == Company::Partner ? _partnerLogo : _logo);
}

}  // namespace vexmo::privacy
