/*
 * Wires the button on Awake and fetches the flag anew on each SetFlag call, since nothing is kept.
 */
#include "account/languages/LanguageIcon.h"

#include "account/languages/FlagsSource.h"

namespace vexmo::account {

const RegisterComponent<LanguageIcon> languageIcon("LanguageIcon");

void LanguageIcon::Awake() { _button->OnClick.Add({this, &LanguageIcon::OnClick}); }
void LanguageIcon::SetFlag() { _flag->SetSprite(FlagsSource::Instance().GetFlag()); }

}  // namespace vexmo::account
