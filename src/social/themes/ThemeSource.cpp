/*
 * Finds themes by id and falls back on one of two defaults, for the local player or for opponents.
 */
#include "social/themes/ThemeSource.h"

namespace vexmo::social {

ThemeSource& ThemeSource::Instance() { return Assets::Named<ThemeSource>("ThemeSource"); }

ThemeData& ThemeSource::GetThemeWithId(const std::optional<std::string>& id, bool isLocalPlayer) const {
  // Must come before the search: an opponent with the local player's default theme gets the
  // opponents' default instead.
  if (!isLocalPlayer && _defaultThemeLocalPlayer->IsTheme(id)) return *_defaultThemeOpponents;
  for (ThemeData* theme : _themes)
    if (theme->IsTheme(id)) return *theme;
  return GetDefaultTheme(isLocalPlayer);
}

ThemeData& ThemeSource::GetDefaultTheme(bool isLocalPlayer) const {
  return isLocalPlayer ? *_defaultThemeLocalPlayer : *_defaultThemeOpponents;
}

std::vector<ThemeData*> ThemeSource::GetThemesAll(bool includeNotAvailable) const {
  return CosmeticsOf(_themes, includeNotAvailable);
}

const Register<ThemeSource> registered;

}  // namespace vexmo::social
