/*
 * Asks the player to accept the terms of service. Awake connects the two buttons; one opens the
 * address of the terms, the other runs Accept, which records the acceptance, tells the callback
 * and closes the screen. The acceptance is handed to the centre's PrivacyManager, so a ZephCenter
 * must exist.
 */
#include "privacy/hub/TermsWrapper.h"

#include "platform/AddressOpener.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

PrivacyManager& TermsWrapper::Privacy() { return ZephCenter::Instance()->Privacy(); }

void TermsWrapper::Awake() {
  _openTermsButton->OnClick().Add({this, &TermsWrapper::OpenTermsPageUrl});
  _acceptTermsButton->OnClick().Add({this, &TermsWrapper::Accept});
}

void TermsWrapper::Open(privacy::Language language, Action<bool> accepted) {
  Open(language);
  _acceptCallback = std::move(accepted);
}

void TermsWrapper::UpdateUi() {
  _title->SetText(Localisation::GetString("terms_title"));
  _termsDescription->SetText(Localisation::GetString("terms_description_a"));
  _openTermsButton->SetText(Localisation::GetString("terms_of_service"));
  _acceptTermsButton->SetText(Localisation::GetString("ok"));
}

void TermsWrapper::OpenTermsPageUrl() {
  ZephCenter::TriggerEvent({"terms_browser_page_from_popup", ZephCenterEventType::Interaction});
  platform::AddressOpener::Get().Open(ZephCenterSettings::Instance().TermsPageUrl());
}

void TermsWrapper::Accept() {
  Privacy().AcceptTermsOfService();
  // Taking the callback out of the field before calling it means that it is called at most once
  // for each Open that passed it.
  if (const auto callback = std::exchange(_acceptCallback, {})) callback(true);
  Close();
}

const Register<TermsWrapper> registered;

}  // namespace vexmo::privacy
