#include "privacy/texts/CultureName.h"

#include <array>

#include "engine/core/Strings.h"

namespace vexmo::privacy {

namespace {
struct Entry {
  std::string_view name;
  std::string_view culture;
};
// In the order of the languages.
constexpr std::array<Entry, 15> Entries = {{{"EN_US", "en-us"},
                                            {"PT_BR", "pt-br"},
                                            {"ES", "es"},
                                            {"NO", "no"},
                                            {"DE", "de"},
                                            {"FR", "fr"},
                                            {"DA", "da"},
                                            {"SV", "sv"},
                                            {"TR", "tr"},
                                            {"IT", "it"},
                                            {"NL", "nl"},
                                            {"RU", "ru"},
                                            {"PL", "pl"},
                                            {"FI", "fi"},
                                            {"EL", "el"}}};

template <class Fits>
Language First(const Fits& fits) {
  for (size_t i = 0; i < Entries.size(); ++i)
    if (fits(Entries[i].culture)) return static_cast<Language>(i);
  return Language::EN_US;
}
}  // namespace

std::string_view NameOf(Language language) { return Entries.at(static_cast<size_t>(language)).name; }

std::vector<Language> CultureName::AllLanguages() {
  std::vector<Language> all;
  for (size_t i = 0; i < Entries.size(); ++i) all.push_back(static_cast<Language>(i));
  return all;
}

std::string_view CultureName::GetCultureName(Language language) {
  return Entries.at(static_cast<size_t>(language)).culture;
}

Language CultureName::GetLanguage(std::string_view culture) {
  std::string name = LowerCase(culture);
  if (name.starts_with("nb")) name = Replace(name, "nb", "no");
  return First([&](std::string_view each) { return name.starts_with(each); });
}

Language CultureName::ToLanguage(std::string_view culture) {
  return First([name = LowerCase(culture)](std::string_view each) { return each.starts_with(name); });
}

}  // namespace vexmo::privacy
