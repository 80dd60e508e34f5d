#pragma once

#include <array>

#include "engine/core/DateTime.h"
#include "solo/FreeTriesController.h"

// What the configurations of the single mode and of Blaster have in common.
namespace vexmo::solo {

enum class RewardType { Glints, Tickets, Key, Product };

struct SingleModeLevelRewardConfig {
  RewardType Type = RewardType::Glints;
  std::string Icon;  // a name of art; of a product also its name in the catalogue
  int Amount = 0;

  static constexpr auto Fields() {
    using R = SingleModeLevelRewardConfig;
    return FieldTable(Field("Type", &R::Type), Field("Icon", &R::Icon), Field("Amount", &R::Amount));
  }
};

struct ChapterLook {
  std::string prefabId;  // its map among the event's views; empty: the built-in one
  std::string backgroundGradientColor1, backgroundGradientColor2;
  float avatarXScale = 0, avatarYScale = 0;

  static constexpr auto Fields() {
    using L = ChapterLook;
    return FieldTable(Field("prefabId", &L::prefabId), Field("backgroundGradientColor1", &L::backgroundGradientColor1),
                      Field("backgroundGradientColor2", &L::backgroundGradientColor2),
                      Field("avatarXScale", &L::avatarXScale), Field("avatarYScale", &L::avatarYScale));
  }
};

template <class Level>
struct ChapterConfig : ChapterLook {
  std::vector<Level> levels;

  static constexpr auto Fields() { return ExtendFields<ChapterLook>(Field("levels", &ChapterConfig::levels)); }
};

// An event without its chapters.
struct ChapterEventConfig {
  int eventId = 0;
  std::string minVersion;
  std::vector<std::string> locales;  // none: all
  std::string chaptersConfig;        // the client property that holds the chapters, unless they stand in the event
  std::string startTime, endTime;    // UTC
  std::string cellBGActive, cellBGUpcoming;
  std::string eventNameKey;
  std::string eventMusicName;

  bool IsCurrent() const;        // for this player, now; false where a date or the version can't be read
  TimeSpan GetTimeLeft() const;  // zero without an end

  static constexpr auto Fields() {
    using E = ChapterEventConfig;
    return FieldTable(Field("eventId", &E::eventId), Field("minVersion", &E::minVersion), Field("locales", &E::locales),
                      Field("chaptersConfig", &E::chaptersConfig), Field("startTime", &E::startTime),
                      Field("endTime", &E::endTime), Field("cellBGActive", &E::cellBGActive),
                      Field("cellBGUpcoming", &E::cellBGUpcoming), Field("eventNameKey", &E::eventNameKey),
                      Field("eventMusicName", &E::eventMusicName));
  }
};

template <class EventConfig>
struct ChapterModeConfig : FreeTriesConfig {
  using Event = EventConfig;

  bool enabled = false;
  std::vector<std::shared_ptr<Event>> events;  // of those that overlap the first one runs
  int retryCost = 0;
  std::vector<int> continueCost;

  static constexpr auto Fields() {
    using C = ChapterModeConfig;
    return ExtendFields<FreeTriesConfig>(Field("enabled", &C::enabled), Field("events", &C::events),
                                         Field("retryCost", &C::retryCost), Field("continueCost", &C::continueCost));
  }
};

bool IsVersionReached(std::string_view minVersion);  // false for what is no version

}  // namespace vexmo::solo
