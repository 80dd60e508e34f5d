#pragma once

#include <string>
#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::party {

// What holds for all parties: the client property "PartyMode". The server calls the party mode Arena.
struct ArenaConfigCommon {
  int RoomRefreshDelayMinutes = 2;         // so long a list of participants is reused …
  int RoomRefreshDelayUntilTimeLeft = 20;  // … while more than these minutes of the party remain
  std::string TagIconsURL;
  int UpcomingEventsPeekTimeCapHours = 0;
  std::vector<int> RoundBonus;  // for the places 1 to 5 of a full round
  std::vector<int> RoundXP;
  int MainFirstLevelXp = 0;
  int MainAdditionalXpRequirementPerLevel = 0;
  int CategoryFirstLevelXp = 0;
  int CategoryAdditionalXpRequirementPerLevel = 0;
  float LevelUpRewardPerXP = 0.1f;
  float LevelUpTicketRewardCap = 50;
  bool TicketScoreBoosterEnabled = false;
  int TicketScoreBoosterTicketPrice = 10;
  int TicketScoreBoosterBonusModifier = 12;
  int PartyStartTimeoutInSeconds = 20;
  int WelcomeTicketReward = 3;

  static ArenaConfigCommon Read();  // the defaults without the property

  static constexpr auto Fields() {
    using C = ArenaConfigCommon;
    return FieldTable(Field("RoomRefreshDelayMinutes", &C::RoomRefreshDelayMinutes),
                      Field("RoomRefreshDelayUntilTimeLeft", &C::RoomRefreshDelayUntilTimeLeft),
                      Field("TagIconsURL", &C::TagIconsURL),
                      Field("UpcomingEventsPeekTimeCapHours", &C::UpcomingEventsPeekTimeCapHours),
                      Field("RoundBonus", &C::RoundBonus), Field("RoundXP", &C::RoundXP),
                      Field("MainFirstLevelXp", &C::MainFirstLevelXp),
                      Field("MainAdditionalXpRequirementPerLevel", &C::MainAdditionalXpRequirementPerLevel),
                      Field("CategoryFirstLevelXp", &C::CategoryFirstLevelXp),
                      Field("CategoryAdditionalXpRequirementPerLevel", &C::CategoryAdditionalXpRequirementPerLevel),
                      Field("LevelUpRewardPerXP", &C::LevelUpRewardPerXP),
                      Field("LevelUpTicketRewardCap", &C::LevelUpTicketRewardCap),
                      Field("TicketScoreBoosterEnabled", &C::TicketScoreBoosterEnabled),
                      Field("TicketScoreBoosterTicketPrice", &C::TicketScoreBoosterTicketPrice),
                      Field("TicketScoreBoosterBonusModifier", &C::TicketScoreBoosterBonusModifier),
                      Field("PartyStartTimeoutInSeconds", &C::PartyStartTimeoutInSeconds),
                      Field("WelcomeTicketReward", &C::WelcomeTicketReward));
  }
};

}  // namespace vexmo::party
