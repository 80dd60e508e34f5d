#pragma once

#include "social/themes/ThemeData.h"

namespace vexmo::social {

// The catalogue of profile themes. Views name it: "ThemableView": {"themes": "ThemeSource"}.
class ThemeSource : public ui::ThemeSource {
 public:
  static ThemeSource& Instance();

  // Whatever its date and requirements: a stored id keeps working.
  ThemeData& GetThemeWithId(const std::optional<std::string>& id, bool isLocalPlayer) const override;
  ThemeData& GetDefaultTheme(bool isLocalPlayer) const;
  std::vector<ThemeData*> GetThemesAll(bool includeNotAvailable) const;

  static constexpr auto Fields() {
    using S = ThemeSource;
    return FieldTable(Field("localPlayerDefault", &S::_defaultThemeLocalPlayer),
                      Field("opponentsDefault", &S::_defaultThemeOpponents), Field("themes", &S::_themes));
  }

 private:
  Ref<ThemeData> _defaultThemeLocalPlayer, _defaultThemeOpponents;
  std::vector<Ref<ThemeData>> _themes;
};

}  // namespace vexmo::social
