/*
 * Holds the server's settings for the tracking question, as values with defaults that field tables
 * tie to setting names. Besides the switches and the looks of the popup it derives one choice, the
 * kind of popup, from two flags. PrivacyManager reads it whole and copies part of it into
 * preferences.
 */
#pragma once

#include "privacy/consent/VersionConfig.h"
#include "privacy/permission/PromptConfigs.h"

namespace vexmo::privacy {

// What comes before the phone's own question.
enum class IdfaPopupType { Plate, CustomPopup, OnlyNative };

struct FanIdfaBypassConfig {
  bool enabled = false;
  // Kept as text with 14.4 as default, so a bad version shows only when it is parsed, by ToString
  // for one.
  VersionConfig maxIos;

  static constexpr auto Fields() {
    return FieldTable(Field("enabled", &FanIdfaBypassConfig::enabled), Field("maxIos", &FanIdfaBypassConfig::maxIos));
  }
};

// How the server wants players to be asked whether they may be recognised.
struct IdfaOptInConfig {
  bool enabled = false;
  bool onlyEnableForNewUsers = true;
  bool onlyOpenNativePopup = false;
  bool usePlate = false;
  FanIdfaBypassConfig fanIdfaBypass;
  ColorConfig overlay{ui::ZephPalette::DarkBlue};
  ColorConfig logo{ui::ZephPalette::LightBlue};
  TextConfig title{ui::ZephPalette::Pink};
  MultipleParagraphsConfig description{ui::ZephPalette::LightBlue};
  ButtonConfig buttonOk;
  IdfaPlateConfig plateConfig;

  // The native flag outranks the plate: with onlyOpenNativePopup and usePlate both true the result
  // is OnlyNative, with both false it is CustomPopup.
  IdfaPopupType GetPopupType() const {
    if (onlyOpenNativePopup) return IdfaPopupType::OnlyNative;
    return usePlate ? IdfaPopupType::Plate : IdfaPopupType::CustomPopup;
  }

  static constexpr auto Fields() {
    using C = IdfaOptInConfig;
    return FieldTable(Field("enabled", &C::enabled), Field("onlyEnableForNewUsers", &C::onlyEnableForNewUsers),
                      Field("onlyOpenNativePopup", &C::onlyOpenNativePopup), Field("usePlate", &C::usePlate),
                      Field("fanIdfaBypass", &C::fanIdfaBypass), Field("overlay", &C::overlay), Field("logo", &C::logo),
                      Field("title", &C::title), Field("description", &C::description), Field("buttonOk", &C::buttonOk),
                      Field("plateConfig", &C::plateConfig));
  }
};

}  // namespace vexmo::privacy
