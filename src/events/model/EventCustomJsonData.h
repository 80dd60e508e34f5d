/*
 * Holds the settings that a happening brings along as JSON for its event, with the field tables
 * that tie each JSON name to a member. The main struct nests the two cell configs, the configs of
 * meta and game mode, and the rewards. AppSettingsConfig wraps that same struct, so a client
 * property can describe a whole event; the constructor of EventData then puts it in place of what
 * the happening said.
 */
#pragma once

#include "events/model/ComponentConfigs.h"
#include "party/rewards/PartyRewardBundle.h"

namespace vexmo::events {

// The event's cell in the menu of new games.
struct EventStartNewGameCellConfig {
  std::string DescKey, ColorLeft, ColorRight, Icon;

  // Code that goes through this table knows a member by its entry here, so a new member needs one
  // too.
  static constexpr auto Fields() {
    using C = EventStartNewGameCellConfig;
    return FieldTable(Field("DescKey", &C::DescKey), Field("ColorLeft", &C::ColorLeft),
                      Field("ColorRight", &C::ColorRight), Field("Icon", &C::Icon));
  }
};

// Its card on the home page.
struct EventHomeViewCellConfig {
  std::string BackgroundURL, BackgroundURLActive, BackgroundURLUpcoming;
  bool AlwaysShowProgression = false;
  bool ShowEffect = false;

  static constexpr auto Fields() {
    using C = EventHomeViewCellConfig;
    return FieldTable(Field("BackgroundURL", &C::BackgroundURL), Field("BackgroundURLActive", &C::BackgroundURLActive),
                      Field("BackgroundURLUpcoming", &C::BackgroundURLUpcoming),
                      Field("AlwaysShowProgression", &C::AlwaysShowProgression), Field("ShowEffect", &C::ShowEffect));
  }
};

// What a happening says of its event. A text that it leaves out is empty.
struct EventCustomJsonData {
  std::string NameKey, DescKey, InfoPopupKey, ShortDescKey;  // terms
  std::string TrackingName;                                  // names the series, also for the player's league
  std::string EventType;
  // ReadConfig checks this before an event is made, on the happening's own settings and not on
  // those a client property puts in their place.
  std::string MinVersion = "1.19.6";
  std::vector<std::string> ExcludedLocales, IncludedLocales;
  bool AllowMultipleEvents = true;  // of its series on the home page
  bool ShowLeaderboardRewardSubheaders = true;
  bool ShowLeaderboardPositionOnHeroCard = true;
  // Optional, so that a missing cell config can be told from one whose texts are all empty.
  std::optional<EventStartNewGameCellConfig> StartNewGameCellConfig;
  std::optional<EventHomeViewCellConfig> HomeViewCellConfig;

  events::MetaConfig MetaConfig;
  events::GlobalGameModeConfig GlobalGameModeConfig;
  std::vector<party::PartyRewardBundle> Rewards;
  // With 500, a room participant's 620 counts as 500. EventData applies it to what it takes from
  // the room, not to the rows of a global leaderboard.
  int MaxParticipantScore = 0;  // 0 for no limit
  // Looked at after a client property has replaced the settings, so the replacement decides.
  bool UseGlobalLeaderboard = false;
  std::string GlobalLeaderboardId;

  // All of this comes from the property ClientGameSettingsKey instead, and the event can run in leagues.
  bool UseAppSettings = false;
  // Names of client properties.
  std::string ClientSettingsKey, ClientGameSettingsKey, ClientGameSettingsOverridesKey;
  std::string ClientRewardsSettingsKey, ClientChestRewardsSettingsKey;

  // The comparison is exact, including case. Such events get no energy controller in
  // GetEnergyControllersForActiveEvents.
  bool IsDailyQuiz() const { return EventType == "DailyQuiz"; }
  bool SupportsLocale() const;  // the player's

  static constexpr auto Fields() {
    using D = EventCustomJsonData;
    return FieldTable(
        Field("NameKey", &D::NameKey), Field("TrackingName", &D::TrackingName), Field("DescKey", &D::DescKey),
        Field("InfoPopupKey", &D::InfoPopupKey), Field("ShortDescKey", &D::ShortDescKey),
        Field("MinVersion", &D::MinVersion), Field("ExcludedLocales", &D::ExcludedLocales),
        Field("IncludedLocales", &D::IncludedLocales), Field("AllowMultipleEvents", &D::AllowMultipleEvents),
        Field("ShowLeaderboardRewardSubheaders", &D::ShowLeaderboardRewardSubheaders),
        Field("StartNewGameCellConfig", &D::StartNewGameCellConfig),
        Field("HomeViewCellConfig", &D::HomeViewCellConfig), Field("MetaConfig", &D::MetaConfig),
        Field("Rewards", &D::Rewards), Field("GlobalGameModeConfig", &D::GlobalGameModeConfig),
        Field("MaxParticipantScore", &D::MaxParticipantScore), Field("ClientSettingsKey", &D::ClientSettingsKey),
        Field("ClientGameSettingsKey", &D::ClientGameSettingsKey),
        Field("ClientGameSettingsOverridesKey", &D::ClientGameSettingsOverridesKey),
        Field("ClientRewardsSettingsKey", &D::ClientRewardsSettingsKey),
        Field("ClientChestRewardsSettingsKey", &D::ClientChestRewardsSettingsKey), Field("EventType", &D::EventType),
        Field("UseGlobalLeaderboard", &D::UseGlobalLeaderboard), Field("GlobalLeaderboardId", &D::GlobalLeaderboardId),
        Field("UseAppSettings", &D::UseAppSettings),
        Field("ShowLeaderboardPositionOnHeroCard", &D::ShowLeaderboardPositionOnHeroCard));
  }
};

struct AppSettingsConfig {
  // Stays empty when the property has no such entry; the constructor of EventData throws then, and
  // the event is left out of the list.
  std::optional<EventCustomJsonData> EventCustom;

  static AppSettingsConfig Read(const std::string& key);

  static constexpr auto Fields() { return FieldTable(Field("EventCustom", &AppSettingsConfig::EventCustom)); }
};

}  // namespace vexmo::events
