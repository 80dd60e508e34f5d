#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "services/language/VXLanguageHelper.h"

namespace vexmo::privacy {

using Language = services::ZephCenterLanguage;
std::string_view NameOf(Language language);  // such as "EN_US"

struct CultureName {
  static std::vector<Language> AllLanguages();
  static std::string_view GetCultureName(Language language);  // such as "en-us"; the text files are named after it
  // The first one that the culture begins with, else English.
  static Language GetLanguage(std::string_view culture);
  // The other way round, so that "en" is enough.
  static Language ToLanguage(std::string_view culture);
};

}  // namespace vexmo::privacy
