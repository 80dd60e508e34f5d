/*
 * Holds the default look of the help centre's elements as plain public members and pairs them with
 * text keys in one field table. Each colour starts from a ui::ZephPalette entry, so a change to
 * the palette moves the defaults here as well. The initialisers apply whenever a theme is
 * constructed, and Fields() gives code that works by key a way to the same members. A new setting
 * therefore needs two edits: a member with its default, and a Field entry for it.
 */
#pragma once

#include "engine/objects/DataAsset.h"
#include "ui/fitting/ZephPalette.h"

namespace vexmo::privacy {

// Colours and letters of the help and privacy centre.
class ZephCenterTheme : public DataAsset {
 public:
  // Static, so it can be read without a theme object; it isn't among the keys in Fields().
  static constexpr const char* AssetName = "ZephCenterTheme_v1";

  using Palette = ui::ZephPalette;
  // Most colours come as a background and a foreground that must stay apart, here DarkBlue on
  // LightBlue. Change them with an eye to each other: a DarkBlue background here would swallow the
  // DarkBlue foreground.
  Colour GenericElementBackgroundColor = Palette::LightBlue;
  Colour GenericElementForegroundColor = Palette::DarkBlue;
  Colour GenericButtonBackgroundColor = Palette::White;
  Colour GenericButtonForegroundColor = Palette::DarkBlue;
  Colour CategoryBackgroundColor = Palette::DarkBlue;
  Colour CategoryForegroundColor = Palette::White;
  Colour ArticleBackgroundColor = Palette::LightBlue;
  Colour ArticleForegroundColor = Palette::DarkBlue;
  Colour TitleBackgroundColor = Palette::DarkBlue;
  Colour TitleForegroundColor = Palette::Pink;
  Colour TextBackgroundColor = Palette::SuperLightBlue;
  Colour TextForegroundColor = Palette::DarkBlue;
  Colour LogoBackgroundColor = Palette::DarkBlue;
  Colour LogoForegroundColor = Palette::LightBlue;
  Colour NavbarForegroundColor = Palette::LightBlue;
  Colour NavbarBackgroundColor = Palette::DarkBlue;
  Colour PreloaderLoadingBackgroundColor = Palette::DarkBlue;
  Colour PreloaderLoadingForegroundColor = Palette::LightBlue;
  // Loading is LightBlue on DarkBlue and an error is DarkBlue on FireOrange, so the two states
  // differ in both halves.
  Colour PreloaderErrorBackgroundColor = Palette::FireOrange;
  Colour PreloaderErrorForegroundColor = Palette::DarkBlue;
  // The search area itself has just a background; its input and its button carry pairs of their
  // own.
  Colour SearchBackgroundColor = Palette::DarkBlue;
  Colour SearchInputBackgroundColor = Palette::White;
  Colour SearchInputForegroundColor = Palette::DarkBlue;
  Colour SearchButtonBackgroundColor = Palette::White;
  Colour SearchButtonForegroundColor = Palette::DarkBlue;
  Colour OverlayBackgroundColor = Palette::DarkBlue;
  // Titles and buttons share 46 by default but are separate members, so one can change without the
  // other.
  float TitleFontSize = 46;
  float BodyFontSize = 40;
  float ButtonFontSize = 46;
  std::string TitleFont = "Quicksand";
  std::string BodyFont = "Quicksand";

  static constexpr auto Fields() {
    using T = ZephCenterTheme;
    // The keys are written by hand and don't follow the member names exactly: TitleFontSize is
    // "titleSize", and colour keys drop the "Color" ending. Renaming a member leaves its key
    // alone, while changing a key cuts off data that uses the old one.
    return FieldTable(
        Field("genericElementBackground", &T::GenericElementBackgroundColor),
        Field("genericElementForeground", &T::GenericElementForegroundColor),
        Field("genericButtonBackground", &T::GenericButtonBackgroundColor),
        Field("genericButtonForeground", &T::GenericButtonForegroundColor),
        Field("categoryBackground", &T::CategoryBackgroundColor),
        Field("categoryForeground", &T::CategoryForegroundColor),
        Field("articleBackground", &T::ArticleBackgroundColor), Field("articleForeground", &T::ArticleForegroundColor),
        Field("titleBackground", &T::TitleBackgroundColor), Field("titleForeground", &T::TitleForegroundColor),
        Field("textBackground", &T::TextBackgroundColor), Field("textForeground", &T::TextForegroundColor),
        Field("logoBackground", &T::LogoBackgroundColor), Field("logoForeground", &T::LogoForegroundColor),
        Field("navbarForeground", &T::NavbarForegroundColor), Field("navbarBackground", &T::NavbarBackgroundColor),
        Field("preloaderLoadingBackground", &T::PreloaderLoadingBackgroundColor),
        Field("preloaderLoadingForeground", &T::PreloaderLoadingForegroundColor),
        Field("preloaderErrorBackground", &T::PreloaderErrorBackgroundColor),
        Field("preloaderErrorForeground", &T::PreloaderErrorForegroundColor),
        Field("searchBackground", &T::SearchBackgroundColor),
        Field("searchInputBackground", &T::SearchInputBackgroundColor),
        Field("searchInputForeground", &T::SearchInputForegroundColor),
        Field("searchButtonBackground", &T::SearchButtonBackgroundColor),
        Field("searchButtonForeground", &T::SearchButtonForegroundColor),
        Field("overlayBackground", &T::OverlayBackgroundColor), Field("titleSize", &T::TitleFontSize),
        Field("bodySize", &T::BodyFontSize), Field("buttonSize", &T::ButtonFontSize), Field("titleFont", &T::TitleFont),
        Field("bodyFont", &T::BodyFont));
  }
};

}  // namespace vexmo::privacy
