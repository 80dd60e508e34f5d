/*
 * Shows the flag of the current language and passes taps on its button to OnTapped.
 */
#include "login/languages/LanguageIcon.h"

#include "services/language/FlagsSource.h"

namespace vexmo::login {

void LanguageIcon::Awake() { _button->OnClick.Add({this, &LanguageIcon::OnClick}); }
void LanguageIcon::SetFlag() { _flag->SetSprite(services::FlagsSource::Instance().GetFlag()); }

const Register<LanguageIcon> registered;

}  // namespace vexmo::login
