/*
 * The overloads for a locale and for the present language turn it into a VXLanguage, then search
 * the list for the first match.
 */
#include "services/language/FlagsSource.h"

namespace vexmo::services {

using services::VXLanguageHelper;

SpriteRef FlagsSource::GetFlag(VXLanguage language) const {
  const auto found = std::find_if(_flags.begin(), _flags.end(),
                                  [language](const FlagData& flag) { return flag.language == language; });
  return found == _flags.end() ? nullptr : found->sprite;
}

// An unknown locale becomes None, which matches only an entry whose language was left at None.
SpriteRef FlagsSource::GetFlag(const std::string& locale) const {
  return GetFlag(VXLanguageHelper::LocaleToVXLanguage(locale));
}

SpriteRef FlagsSource::GetFlag() const { return GetFlag(VXLanguageHelper::GetCurrentLanguage()); }

const Register<FlagsSource> registered;

}  // namespace vexmo::services
