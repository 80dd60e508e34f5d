#pragma once

#include "engine/canvas/Sprite.h"
#include "engine/objects/DataAsset.h"

namespace vexmo::ui {

// In files [first, second].
struct ColourPair {
  Colour first;
  Colour second;
};
void ReadJson(const Json& json, ColourPair& colours);

struct ThemeColorData {
  ColourPair BackgroundGradient;
  ColourPair InnerContainerGradient;
  Colour TextColor;
  Colour ShadowColor;
  Colour AvatarBGColor;
  Colour CategoryIconsBGColor;
  Colour RankScoreHandleColor;
  Colour RankLineColor;

  static constexpr auto Fields() {
    using T = ThemeColorData;
    return FieldTable(Field("backgroundGradient", &T::BackgroundGradient),
                      Field("innerContainerGradient", &T::InnerContainerGradient), Field("text", &T::TextColor),
                      Field("shadow", &T::ShadowColor), Field("avatarBackground", &T::AvatarBGColor),
                      Field("categoryIconsBackground", &T::CategoryIconsBGColor),
                      Field("rankScoreHandle", &T::RankScoreHandleColor), Field("rankLine", &T::RankLineColor));
  }
};

// A look that players give their profile.
class ThemeData : public DataAsset {
 public:
  const std::string& Id() const { return _id; }
  const SpriteRef& Sprite() const { return _backgroundSprite; }  // may be none
  const ThemeColorData& Colors() const { return _theme; }
  bool IsTheme(const std::optional<std::string>& id) const { return id == _id; }

  static constexpr auto Fields() {
    return FieldTable(Field("id", &ThemeData::_id), Field("sprite", &ThemeData::_backgroundSprite),
                      Field("colours", &ThemeData::_theme));
  }

 private:
  std::string _id;
  SpriteRef _backgroundSprite;
  ThemeColorData _theme;
};

// The catalogue of themes.
class ThemeSource : public DataAsset {
 public:
  // The default of that player where there is no id, or none of the catalogue.
  virtual ThemeData& GetThemeWithId(const std::optional<std::string>& id, bool isLocalPlayer) const = 0;
};

}  // namespace vexmo::ui
