/*
 * Holds the server's tuning values together with the defaults that stand in for them. TryGet()
 * reads the property named by key, and Fields() ties each name in the server's data to a member.
 * Get() puts a default-built struct in place of a missing configuration, so its callers have no
 * empty case to handle.
 */
#pragma once

#include "economy/PayToRetryData.h"

namespace vexmo::economy {

// How the server tunes the game across its features.
struct GameBalanceConfig {
  // TryGet() asks for the property under this name, so it has to match the server's.
  static constexpr std::string_view key = "GameBalance";

  // The initial values from here on are live behaviour: Get() returns them for as long as there is
  // no configuration from the server.
  int AdForTicketCooldownMinutes = 0;
  int DefaultNumGamesLimit = 8;  // running duels
  int MinMinutesSaveArenaClaimed = 43200;
  int LegacyPushRefreshDelayAndroid = 3;  // seconds; below 1 there is no refresh
  int LegacyPushRefreshDelayIOS = 3;
  bool LegacyPushForcesRefreshAndroid = false;
  bool LegacyPushForcesRefreshIOS = false;
  int OfferHighlightCooldown = 0;  // minutes; 0 for no highlights
  bool ArenaMatchmaking = false;
  // Empty by default, so Get() lists no levels until the server sends some.
  std::vector<int64_t> ArenaMatchmakingLevels;
  int ArenaMatchmakingEventsToCount = 5;
  int MinMinutesBetweenPopups = 30;
  int CompletedGameExpirationTimeInHours = 0;  // 0 for never
  // This switch and the next are on when there is no configuration at all, as is
  // EnableAccessibility.
  bool ReActivationCampaignActive = true;
  bool ChurnedFriendPopupEnabled = true;
  int ChurnedFriendPopupCooldownPerFriend = 30;  // minutes
  int ChurnedFriendPopupCooldown = 0;            // minutes
  int TimesToShowChurnedFriendPopupWithinTimeFrame = 0;
  // The default of 600 makes ten minutes.
  int AvailableSpecialQuizzesCacheRefreshDelay = 600;  // seconds
  // The type is qualified because the member has the same name. Its default has no prices, and
  // GetEnabledByGameBehaviourType() then refuses every game type.
  economy::PayToRetryData PayToRetryData;
  bool EnableAccessibility = true;
  bool TrackRefreshTime = false;

  static std::optional<GameBalanceConfig> TryGet();  // none while the server has said nothing of it
  // Returns a copy, which doesn't follow later changes of the settings. Without a configuration
  // DefaultNumGamesLimit is 8 here, where TryGet() is empty.
  static GameBalanceConfig Get() { return TryGet().value_or(GameBalanceConfig()); }

  // Every platform but the iPhone goes by these, and so does the desktop.
  int GetLegacyPushRefreshDelay() const { return LegacyPushRefreshDelayAndroid; }
  bool GetLegacyPushForcesRefresh() const { return LegacyPushForcesRefreshAndroid; }

  static constexpr auto Fields() {
    using C = GameBalanceConfig;
    // A new member needs its entry here too, with the server's spelling of the name; without one
    // it isn't tied to the server's data.
    return FieldTable(
        Field("AdForTicketCooldownMinutes", &C::AdForTicketCooldownMinutes),
        Field("DefaultNumGamesLimit", &C::DefaultNumGamesLimit),
        Field("MinMinutesSaveArenaClaimed", &C::MinMinutesSaveArenaClaimed),
        Field("LegacyPushRefreshDelayAndroid", &C::LegacyPushRefreshDelayAndroid),
        Field("LegacyPushRefreshDelayIOS", &C::LegacyPushRefreshDelayIOS),
        Field("LegacyPushForcesRefreshAndroid", &C::LegacyPushForcesRefreshAndroid),
        Field("LegacyPushForcesRefreshIOS", &C::LegacyPushForcesRefreshIOS),
        Field("OfferHighlightCooldown", &C::OfferHighlightCooldown), Field("ArenaMatchmaking", &C::ArenaMatchmaking),
        Field("ArenaMatchmakingLevels", &C::ArenaMatchmakingLevels),
        Field("ArenaMatchmakingEventsToCount", &C::ArenaMatchmakingEventsToCount),
        Field("MinMinutesBetweenPopups", &C::MinMinutesBetweenPopups),
        Field("CompletedGameExpirationTimeInHours", &C::CompletedGameExpirationTimeInHours),
        Field("ReActivationCampaignActive", &C::ReActivationCampaignActive),
        Field("ChurnedFriendPopupEnabled", &C::ChurnedFriendPopupEnabled),
        Field("ChurnedFriendPopupCooldownPerFriend", &C::ChurnedFriendPopupCooldownPerFriend),
        Field("ChurnedFriendPopupCooldown", &C::ChurnedFriendPopupCooldown),
        Field("TimesToShowChurnedFriendPopupWithinTimeFrame", &C::TimesToShowChurnedFriendPopupWithinTimeFrame),
        Field("AvailableSpecialQuizzesCacheRefreshDelay", &C::AvailableSpecialQuizzesCacheRefreshDelay),
        Field("PayToRetryData", &C::PayToRetryData), Field("EnableAccessibility", &C::EnableAccessibility),
        Field("TrackRefreshTime", &C::TrackRefreshTime));
  }
};

}  // namespace vexmo::economy
