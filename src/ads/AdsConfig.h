/*
 * Describes the advertising settings and the caps by placement as plain structs, each with a
 * Fields() table that pairs a name with a member. A default-built config has its feature switches
 * off and no app key, so IsValid() is false for it. The local override switches are static and
 * stand outside the table.
 */
#pragma once

#include "engine/data/Fields.h"

namespace vexmo::ads {

struct PlacementCap {
  std::string Placement;
  int Cap = 0;  // for a day of the server

  static constexpr auto Fields() {
    return FieldTable(Field("Placement", &PlacementCap::Placement), Field("Cap", &PlacementCap::Cap));
  }
};

// The client property "AdsConfig".
struct AdsConfig {
  std::string AndroidAppKey;
  std::string IosAppKey;
  bool ShouldTrackNetworkState = false;
  bool InterstitialsEnabled = false;
  bool RewardedVideosEnabled = false;
  bool BannersEnabled = false;
  bool AdsEveryRoundEnabled = false;
  // A double, so 0.5 can stand for half an hour.
  double NewUserGraceTimeHours = 0;
  int NewUserEaseInSkips = 0;
  std::vector<std::string> AdCorvelTags;
  std::vector<PlacementCap> PlacementCaps;
  int ShowCapWhenRemainingCount = 3;
  int CrossPromoGameSessions = 0;
  int CrossPromoSessionReset = 0;
  bool CmpEnabled = false;

  static AdsConfig GetConfig();  // as it stands now
  // Rests on the Android key alone; AdsService waits for the settings as long as this is false at
  // its start.
  bool IsValid() const { return !AndroidAppKey.empty(); }
  const std::string& GetAppKey() const { return AndroidAppKey; }

  // Switches that only the debug options read.
  static constexpr std::string_view DisableBannersKey = "DisableAds_banners",
                                    DisableInterstitialsKey = "DisableAds_interstitials",
                                    DisableRewardedVideosKey = "DisableAds_rewardedvideos";
  // Takes any key, not just the three above. The value isn't kept in a config object, so it
  // doesn't change with the next GetConfig().
  static void SetDisableLocalOverride(std::string_view key, bool disable);
  static bool GetDisableLocalOverride(std::string_view key);

  static constexpr auto Fields() {
    using C = AdsConfig;
    // The strings are the names on the data side: a member can be renamed freely, a string can't.
    // A new member needs its own entry here to be part of the table.
    return FieldTable(
        Field("AndroidAppKey", &C::AndroidAppKey), Field("IosAppKey", &C::IosAppKey),
        Field("ShouldTrackNetworkState", &C::ShouldTrackNetworkState),
        Field("InterstitialsEnabled", &C::InterstitialsEnabled),
        Field("RewardedVideosEnabled", &C::RewardedVideosEnabled), Field("BannersEnabled", &C::BannersEnabled),
        Field("AdsEveryRoundEnabled", &C::AdsEveryRoundEnabled),
        Field("NewUserGraceTimeHours", &C::NewUserGraceTimeHours), Field("NewUserEaseInSkips", &C::NewUserEaseInSkips),
        Field("AdCorvelTags", &C::AdCorvelTags), Field("PlacementCaps", &C::PlacementCaps),
        Field("ShowCapWhenRemainingCount", &C::ShowCapWhenRemainingCount),
        Field("CrossPromoGameSessions", &C::CrossPromoGameSessions),
        Field("CrossPromoSessionReset", &C::CrossPromoSessionReset), Field("CmpEnabled", &C::CmpEnabled));
  }
};

}  // namespace vexmo::ads
