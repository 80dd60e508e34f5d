#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"

namespace vexmo::economy {

struct OfferColorFade {
  std::string TopColor, BottomColor;

  std::optional<std::pair<Colour, Colour>> Parse() const;  // top and bottom; none unless both can be read

  static constexpr auto Fields() {
    return FieldTable(Field("TopColor", &OfferColorFade::TopColor), Field("BottomColor", &OfferColorFade::BottomColor));
  }
};

// How an offer looks, and in which locales it runs. Colours are texts for ParseColour.
struct OfferLayoutData {
  std::string LayoutId;
  std::string TitleLoca;
  std::string Discount, DiscountStickerColor;
  std::string IconURL;  // goes before the icon
  std::string Icon;
  float IconScale = 1;
  OfferColorFade HeaderColor, BackgroundColor, BackgroundBottomFadeColor, FontColor;
  std::string TimerColor;
  std::vector<std::string> Locales;  // empty: all
  std::vector<std::string> ExcludedLocales;

  // Of an offer's config text; none when that is empty or no JSON object.
  static std::optional<OfferLayoutData> CreateOfferLayoutData(std::string_view json);

  bool LocaleIsSupported() const;
  bool IncludedLocale(std::string_view locale) const;
  bool ExcludedLocale(std::string_view locale) const;

  static constexpr auto Fields() {
    using O = OfferLayoutData;
    return FieldTable(Field("LayoutId", &O::LayoutId), Field("TitleLoca", &O::TitleLoca),
                      Field("Discount", &O::Discount), Field("DiscountStickerColor", &O::DiscountStickerColor),
                      Field("IconURL", &O::IconURL), Field("Icon", &O::Icon), Field("IconScale", &O::IconScale),
                      Field("HeaderColor", &O::HeaderColor), Field("BackgroundColor", &O::BackgroundColor),
                      Field("BackgroundBottomFadeColor", &O::BackgroundBottomFadeColor),
                      Field("FontColor", &O::FontColor), Field("TimerColor", &O::TimerColor),
                      Field("Locales", &O::Locales), Field("ExcludedLocales", &O::ExcludedLocales));
  }
};

}  // namespace vexmo::economy
