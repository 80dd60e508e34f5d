/*
 * Gives a text the theme's text colour.
 */
#include "engine/canvas/Text.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::ui {

class ThemableText : public ThemableComponent {
 public:
  void ApplyTheme(const ThemeData& theme) override { _text->SetColour(theme.Colors().TextColor); }

  void CompleteTemplate() override {
    // A text named in the file goes before the one on the same object. ApplyTheme needs one of
    // them.
    if (!_text) _text = GetComponent<Text>();
  }

  static constexpr auto Fields() { return FieldTable(Field("text", &ThemableText::_text)); }

 private:
  Ref<Text> _text;
};

const Register<ThemableText> registered;

}  // namespace vexmo::ui
