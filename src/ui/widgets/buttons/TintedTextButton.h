/*
 * Extends the tinted button with a label in a chosen style of capitals. Start formats the text
 * that is already there, SetText each new one; both go through FormatText, which overwrites the
 * label's content, so the former spelling can't be had back from it.
 */
#pragma once

#include "ui/widgets/buttons/TintedButton.h"

namespace vexmo::ui {

enum class OverrideLocalisationFormattingType { None, CapitalFirst, CapitalAll };

// The argument only selects the overload by its type; its value isn't used.
constexpr auto Enumerators(OverrideLocalisationFormattingType) {
  using F = OverrideLocalisationFormattingType;
  return std::to_array<std::pair<std::string_view, F>>(
      {{"none", F::None}, {"capitalFirst", F::CapitalFirst}, {"capitalAll", F::CapitalAll}});
}

// Writes its label in the capitals that its place asks for, whatever the translation has.
class TintedTextButton : public TintedButton {
 public:
  void SetText(const std::string& text);
  void FormatText();

  void Start() override { FormatText(); }

  static constexpr auto Fields() {
    return ExtendFields<TintedButton>(Field("text", &TintedTextButton::_text),
                                      Field("formatType", &TintedTextButton::_formatType));
  }

 private:
  Ref<Text> _text;
  // With None the text stays as it was written.
  OverrideLocalisationFormattingType _formatType = OverrideLocalisationFormattingType::None;
};

}  // namespace vexmo::ui
