/*
 * Defines the known languages as constants and maps a language code from outside onto one of them.
 * The header's comparison of two locales goes through the same function as that with a code.
 */
#include "services/core/Locale.h"

#include <algorithm>
#include <array>

#include "engine/core/Strings.h"

namespace vexmo::services::core {

// With constinit they are ready before any dynamic initialisation, so statics in other files can
// use them.
constinit const Locale Locale::Default("default"), Locale::English("en"), Locale::Swedish("sv"),
    Locale::Norwegian("no"), Locale::Danish("da"), Locale::Finish("fi"), Locale::German("de"), Locale::Dutch("nl"),
    Locale::Italian("it"), Locale::Spanish("es"), Locale::French("fr"), Locale::Portuguese("pt"), Locale::Greek("el"),
    Locale::Turkish("tr"), Locale::Russian("ru"), Locale::Polish("pl");

std::span<const Locale> Locale::All() {
  static const std::array all = {Default, English, Swedish, Norwegian,  Danish, Finish,  German,  Dutch,
                                 Italian, Spanish, French,  Portuguese, Greek,  Turkish, Russian, Polish};
  return all;
}

Locale Locale::Parse(std::string_view text) {
  // "sv_SE" and "sv-SE" are cut to "sv"; without a separator the whole text is the code.
  std::string_view code = text.substr(0, text.find_first_of("-_"));
  // "nb_NO" gives Norwegian this way, not the English fallback.
  if (EqualsIgnoringCase(code, "nb")) code = "no";
  const auto found = std::find_if(All().begin(), All().end(), [code](const Locale& each) { return each == code; });
  return found == All().end() ? English : *found;
}

bool operator==(const Locale& a, std::string_view code) { return EqualsIgnoringCase(a._locale, code); }
bool operator<(const Locale& a, const Locale& b) { return CompareIgnoringCase(a._locale, b._locale) < 0; }

}  // namespace vexmo::services::core
