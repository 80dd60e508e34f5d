/*
 * Declares the themed part that passes a theme's TextColor on to a text.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::ui {

class ThemableText : public ThemableComponent {
 public:
  // Uses _text untested, so it must be set by now.
  void ApplyTheme(const ThemeData& theme) override { _text->SetColour(theme.Colors().TextColor); }
  void CompleteTemplate() override;

  static constexpr auto Fields() { return FieldTable(Field("text", &ThemableText::_text)); }

 private:
  Ref<Text> _text;
};

}  // namespace vexmo::ui
