/*
 * Shows the licence text on a screen with one button to close it. Awake reads the text once, and
 * each OnEnable puts it and the translated labels in place.
 */
#include "privacy/hub/LicensesWrapper.h"

#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

void LicensesWrapper::Awake() { _licenseText = ZephCenterSettings::Instance().LicensesText(); }

void LicensesWrapper::OnEnable() {
  _closeButton->OnClick().Add({this, &LicensesWrapper::Close});
  _title->SetText(Localisation::GetString("licenses_title"));
  _closeButton->SetText(Localisation::GetString("ok"));
  _licensesBody->SetText(_licenseText);
}

// Matches the Add in OnEnable; without it, each showing would add the handler again.
void LicensesWrapper::OnDisable() { _closeButton->OnClick().Remove({this, &LicensesWrapper::Close}); }

const Register<LicensesWrapper> registered;

}  // namespace vexmo::privacy
