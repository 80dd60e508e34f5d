/*
 * Colours an image from the current theme, with the colour chosen by a configured type. ApplyTheme
 * receives the theme, ColourIn maps the type to one entry of its colours, and the result goes to
 * the Image on the same object. The type is the component's only state.
 */
#include "engine/canvas/Image.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::social {

namespace {

// A new value also needs a line in Enumerators, to have a name, and a case in ColourIn, to have a
// colour.
enum class ImageType { CategoryBG, AvatarBG, RankScore, RankLine, ShadowLine };
constexpr auto Enumerators(ImageType) {
  using enum ImageType;
  return std::to_array<std::pair<std::string_view, ImageType>>({{"CategoryBG", CategoryBG},
                                                                {"AvatarBG", AvatarBG},
                                                                {"RankScore", RankScore},
                                                                {"RankLine", RankLine},
                                                                {"ShadowLine", ShadowLine}});
}

// Gives the image beside it one of the theme's colours.
class ThemableImage : public ui::ThemableComponent {
 public:
  void ApplyTheme(const ui::ThemeData& theme) override {
    // Looked up on each call instead of being kept; without an Image the theme is ignored.
    if (auto* image = GetComponent<Image>()) image->SetColour(ColourIn(theme.Colors()));
  }

  static constexpr auto Fields() { return FieldTable(Field("type", &ThemableImage::_type)); }

 private:
  Colour ColourIn(const ui::ThemeColorData& colours) const {
    switch (_type) {
      case ImageType::CategoryBG:
        return colours.CategoryIconsBGColor;
      case ImageType::AvatarBG:
        return colours.AvatarBGColor;
      case ImageType::RankScore:
        return colours.RankScoreHandleColor;
      case ImageType::RankLine:
        return colours.RankLineColor;
      case ImageType::ShadowLine:
        return colours.ShadowColor;
    }
    // Reached only when the type matches no case; the result is then a default Colour.
    return {};
  }

  // Applies when the configuration names no type.
  ImageType _type = ImageType::CategoryBG;
};

}  // namespace

const Register<ThemableImage> registered;

}  // namespace vexmo::social
