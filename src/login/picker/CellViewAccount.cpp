/*
 * Fills a row with an account's name and flag, and greys it when the language isn't enabled. Init
 * sets every part for both cases, since a row may be used again for another account.
 */
#include "login/picker/CellViewAccount.h"

#include "engine/core/Strings.h"
#include "services/language/FlagsSource.h"

namespace vexmo::login {

using services::VXLanguage;
using services::VXLanguageHelper;

void CellViewAccount::Awake() {
  // Kept before Init can replace it with the disabled one.
  _enabledBackground = _background->Panel();
  _vxButton->OnClick.Add({this, &CellViewAccount::OnTap});
}

void CellViewAccount::Init() {
  const auto& user = _data->SessionUser;
  const VXLanguage language = VXLanguageHelper::LocaleToVXLanguage(user.locale.value_or(""));
  const bool isEnabled = VXLanguageHelper::IsLanguageEnabled(language);
  // Markup in a name is shown as plain characters.
  _usernameText->Content = EscapeMarkup(user.username.value_or(""));
  _flagImage->SetSprite(services::FlagsSource::Instance().GetFlag(language));
  _flagImage->SetMaterial(isEnabled ? nullptr : _disabledMaterial);
  _arrow->SetActive(isEnabled);
  _background->SetPanel(isEnabled ? _enabledBackground : _disabledBackground);
}

const Register<CellViewAccount> registered;

}  // namespace vexmo::login
