/*
 * Describes the configurable parts of the prompts as nested structs, each with a table of its
 * keys. The structs build on one another: a colour, then a colour with texts, then a button with a
 * second colour, and each table extends its base's. Defaults are set on construction, so a config
 * is usable before anything is read into it.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "privacy/texts/CultureName.h"
#include "ui/fitting/ZephPalette.h"

namespace vexmo::privacy {

// The colours and texts that the server gives the screens before the question about tracking.

struct ColorConfig {
  // Stays as text and is parsed anew at each GetColor call, so a bad value shows up there and not
  // when it is stored.
  std::string color;

  // The usual colour holds until color is overwritten.
  explicit ColorConfig(const Colour& usual = {});
  Colour GetColor() const;  // grey for a text that is none

  static constexpr auto Fields() { return FieldTable(Field("color", &ColorConfig::color)); }
};

struct LocalisationConfig {
  std::string language;  // a culture's name
  std::string value;

  static constexpr auto Fields() {
    return FieldTable(Field("language", &LocalisationConfig::language), Field("value", &LocalisationConfig::value));
  }
};

struct TextConfig : ColorConfig {
  using ColorConfig::ColorConfig;
  // Order matters: if a language is listed twice, GetText takes the first entry for the wanted
  // one.
  std::vector<LocalisationConfig> localisation;

  // In the language, else in the fallback language, else the centre's own text of the key.
  std::string GetText(Language language, Language fallback, std::string_view key) const;

  static constexpr auto Fields() { return ExtendFields<ColorConfig>(Field("localisation", &TextConfig::localisation)); }
};

struct MultipleParagraphsConfig : ColorConfig {
  using ColorConfig::ColorConfig;
  std::vector<TextConfig> paragraphs;

  // False for every index when the list is empty, so GetParagraphText then uses the key's own
  // text.
  bool HasParagraph(size_t index) const { return index < paragraphs.size(); }
  std::string GetParagraphText(size_t index, Language language, Language fallback, std::string_view key) const;

  static constexpr auto Fields() {
    return ExtendFields<ColorConfig>(Field("paragraphs", &MultipleParagraphsConfig::paragraphs));
  }
};

// The inherited color is the label's; backgroundColor is the button's. Its table holds "color",
// "localisation" and "backgroundColor".
struct ButtonConfig : TextConfig {
  std::string backgroundColor;

  ButtonConfig();
  Colour GetBackgroundColor() const;

  static constexpr auto Fields() {
    return ExtendFields<TextConfig>(Field("backgroundColor", &ButtonConfig::backgroundColor));
  }
};

// GetColor takes no notice of enabled; whoever draws the element must apply both.
struct EnableColorConfig : ColorConfig {
  using ColorConfig::ColorConfig;
  bool enabled = true;

  static constexpr auto Fields() { return ExtendFields<ColorConfig>(Field("enabled", &EnableColorConfig::enabled)); }
};

// The plate's defaults are a pink title with a white description and a white arrow that is shown.
struct IdfaPlateConfig {
  TextConfig plateTitle{ui::ZephPalette::Pink};
  TextConfig plateDescription{ui::ZephPalette::White};
  EnableColorConfig plateArrow{ui::ZephPalette::White};

  static constexpr auto Fields() {
    using P = IdfaPlateConfig;
    return FieldTable(Field("plateTitle", &P::plateTitle), Field("plateDescription", &P::plateDescription),
                      Field("plateArrow", &P::plateArrow));
  }
};

}  // namespace vexmo::privacy
