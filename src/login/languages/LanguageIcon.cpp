#include "login/languages/LanguageIcon.h"

#include "services/language/FlagsSource.h"

namespace vexmo::login {

const RegisterComponent<LanguageIcon> languageIcon("LanguageIcon");

void LanguageIcon::Awake() { _button->OnClick.Add({this, &LanguageIcon::OnClick}); }
void LanguageIcon::SetFlag() { _flag->SetSprite(services::FlagsSource::Instance().GetFlag()); }

}  // namespace vexmo::login
