/*
 * Puts the sprite named by the localised logo term on the image beside it, or the fallback where
 * no such sprite exists, and does so again when the language changes.
 */
#include "engine/canvas/Image.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::ui {

// The game's logo as the player's language has it.
class Logo : public Component {
 public:
  void Start() override {
    // The listener hears only of later changes, so the present language is shown first.
    Show();
    services::Localisation::LanguageChanged().Add({this, &Logo::Show});
  }

  static constexpr auto Fields() { return FieldTable(Field("fallback", &Logo::_fallbackLogo)); }

 private:
  void Show() {
    const std::string name = "Logos/" + Terms::logo_file();
    if (auto* image = GetComponent<Image>())
      image->SetSprite(Sprite::Exists(name) ? Sprite::Named(name) : _fallbackLogo);
  }

  SpriteRef _fallbackLogo;
};

const Register<Logo> registered;

}  // namespace vexmo::ui
