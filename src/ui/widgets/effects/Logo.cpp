#include "ui/widgets/effects/Logo.h"

#include "services/texts/ScriptLocalization.h"

namespace vexmo::ui {

const RegisterComponent<Logo> logo("Logo");

void Logo::Start() {
  Show();
  services::Localisation::LanguageChanged().Add({this, &Logo::Show});
}

void Logo::Show() {
  const std::string name = "Logos/" + services::ScriptLocalization::logo_file();
  if (auto* image = GetComponent<Image>()) image->SetSprite(Sprite::Exists(name) ? Sprite::Named(name) : _fallbackLogo);
}

}  // namespace vexmo::ui
