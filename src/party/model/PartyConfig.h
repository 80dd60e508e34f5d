#pragma once

#include "engine/core/DateTime.h"
#include "party/model/ArenaConfigCommon.h"
#include "party/rewards/PartyRewardBundle.h"

namespace vexmo::party {

struct ArenaEventCategory {
  std::string id;     // of a regular category
  std::string tag;    // of a themed one, which then holds
  std::string loc;    // the only locale that it is for; empty for all
  std::string title;  // of a themed one

  static constexpr auto Fields() {
    using C = ArenaEventCategory;
    return FieldTable(Field("id", &C::id), Field("tag", &C::tag), Field("loc", &C::loc), Field("title", &C::title));
  }
};

// What a happening says of its party.
struct EventCustomJsonData {
  std::vector<ArenaEventCategory> Categories;  // one party for each
  std::string Template;
  std::string EventType;

  static constexpr auto Fields() {
    using D = EventCustomJsonData;
    return FieldTable(Field("Categories", &D::Categories), Field("Template", &D::Template),
                      Field("EventType", &D::EventType));
  }
};

// That, with the happening's own facts.
struct PartyConfigSpecific : EventCustomJsonData {
  std::string HappeningsInstanceId;
  DateTime StartDate, EndDate;                  // UTC, in whole seconds
  std::vector<std::string> SupportedLanguages;  // locales; empty for all
  std::vector<std::string> UnsupportedLanguages;

  bool IsLanguageSupported(const std::string& locale) const {
    return (SupportedLanguages.empty() || std::ranges::count(SupportedLanguages, locale) > 0) &&
           std::ranges::count(UnsupportedLanguages, locale) == 0;
  }
};

enum class PartyModeGameType { Accumulator = 1 };  // the scores of all rounds add up

// An entry of the client property "ArenaEventTemplates".
struct PartyEventTemplates {
  std::string Key;
  int MaxPlayers = 100;
  int QuestionsPerRound = 6;
  int QuestionsTotal = 100;
  std::string TextToImageRatio = "0.9f";
  int TimerSeconds = 20;
  int TimerScore = 20;  // for an instant correct answer
  std::vector<PartyRewardBundle> Rewards;
  PartyModeGameType GameType = PartyModeGameType::Accumulator;
  std::string EventType;

  static constexpr auto Fields() {
    using T = PartyEventTemplates;
    return FieldTable(Field("Key", &T::Key), Field("MaxPlayers", &T::MaxPlayers),
                      Field("QuestionsPerRound", &T::QuestionsPerRound), Field("QuestionsTotal", &T::QuestionsTotal),
                      Field("TextToImageRatio", &T::TextToImageRatio), Field("TimerSeconds", &T::TimerSeconds),
                      Field("TimerScore", &T::TimerScore), Field("Rewards", &T::Rewards),
                      Field("GameType", &T::GameType), Field("EventType", &T::EventType));
  }
};

// All that one party goes by.
struct PartyConfig {
  PartyConfigSpecific Happening;
  ArenaEventCategory Category;
  PartyEventTemplates Template;
  ArenaConfigCommon Common;
};

}  // namespace vexmo::party
