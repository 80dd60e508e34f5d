/*
 * Describes one change of a balance as plain data, which CurrencyManager takes to grant or to
 * spend. The sign of the change decides which of the two it is. The three derived kinds fix the
 * currency and offer the reasons that go with it, but add no data, so a copy as the base struct
 * loses nothing. The reasons are plain strings that go on to the server and to tracking, so
 * another text there changes what is reported.
 */
#pragma once

#include <optional>
#include <string>

#include "services/bus/CurrencyType.h"

namespace vexmo::economy {

using services::CurrencyType;

std::string CurrentViewTag();  // empty outside the game scene

// One change of a balance, made as one of the three kinds below:
//   ChangeCoinBalanceData(ChangeCoinBalanceData::ReasonClassicReroll, -price, CurrentViewTag())
struct ChangeCurrencyBalanceData {
  static constexpr const char* ReasonEventReward = "eventReward";
  static constexpr const char* ReasonDailyQuestionReward = "DailyQuestionReward";
  static constexpr const char* ReasonProgressionReward = "ProgressionReward";
  static constexpr const char* ReasonLeagueChestReward = "LeagueChestReward";

  // Left at Undefined, the change has no wallet: ChangeCurrencyBalance logs it and moves nothing.
  CurrencyType Type = CurrencyType::Undefined;
  // When spending, the server hears it for coins and stars but not for tickets, where TellsReason
  // is false.
  std::string Reason;
  // Above 0 it grants; 0 is turned away with a logged error.
  int BalanceChange = 0;  // below 0 it spends
  std::string TrackingView;
  // Without it the engagement event names the reason as what was spent.
  std::optional<std::string> SpentUnit;  // what the player gave for a grant: "rv" for a video
  bool IsReward = false;                 // told of tickets alone
  // If a grant has none, the manager records a new debt under a fresh id; with one it settles the
  // debt already there.
  std::string RequestId;                 // of a payment; of a grant, its debt in the RewardLedger

  CurrencyType GetCurrencyType() const { return Type; }
};

struct ChangeTicketBalanceData : ChangeCurrencyBalanceData {
  static constexpr const char* ReasonSoloModeLevelReward = "SoloModeLevelReward";
  static constexpr const char* ReasonBlasterLevelReward = "BlasterLevelReward";
  static constexpr const char* ReasonArenaJoinFailed = "arena_join_failed";
  static constexpr const char* ReasonArenaLevelUp = "arena_level_up";
  static constexpr const char* ReasonArena1x = "Arena1x";
  static constexpr const char* ReasonArena10x = "Arena10x";
  static constexpr const char* ReasonNewPlayerReward = "ftue_reward";
  static constexpr const char* ReasonDailyReward = "daily_reward";
  static constexpr const char* ReasonArenaReward = "arena_reward";
  static constexpr const char* ReasonShopWatchRV = "shop_watch_rv";

  // Fills the base in the order of its fields, so a new field must come after TrackingView, or
  // these constructors would fill the wrong ones. The rest keep their defaults and can be set
  // later.
  explicit ChangeTicketBalanceData(std::string reason, int balanceChange = 0, std::string trackingView = {})
      : ChangeCurrencyBalanceData{CurrencyType::Tickets, std::move(reason), balanceChange, std::move(trackingView)} {}
};

struct ChangeCoinBalanceData : ChangeCurrencyBalanceData {
  static constexpr const char* ReasonSoloModeEntry = "SoloModeEntry";
  static constexpr const char* ReasonBlasterModeEntry = "BlasterModeEntry";
  static constexpr const char* ReasonSoloModeBoosterSwap = "SoloModeBoosterSwap";
  static constexpr const char* ReasonSoloModeBoosterContinue = "SoloModeBoosterContinue";
  static constexpr const char* ReasonSoloModeReroll = "SoloModeReroll";
  static constexpr const char* ReasonSoloModeLevelReward = "SoloModeLevelReward";
  static constexpr const char* ReasonDailyQuizContinue = "DailyQuizContinue";
  static constexpr const char* ReasonDailyQuizEntry = "DailyQuizEntry";
  static constexpr const char* ReasonDailyQuizReroll = "DailyQuizReroll";
  static constexpr const char* ReasonClassicReroll = "ClassicReroll";
  static constexpr const char* ReasonAdsFreeRound = "AdsFreeRound";
  static constexpr const char* EventQuestionStreakContinue = "EventQuestionStreakContinue";
  static constexpr const char* EventVuduredContinue = "EventVuduredContinue";
  // The text differs from the name here: it lacks the "Mode".
  static constexpr const char* EventSoloModeContinue = "EventSoloContinue";
  static constexpr const char* EventEntry = "EventEntry";
  static constexpr const char* SpecialQuizTryAgain = "SpecialQuizTryAgain";
  static constexpr const char* ReasonDailyReward = "daily_reward";
  static constexpr const char* ReasonBlasterExtraMoves = "BlasterExtraMoves";
  static constexpr const char* ReasonBlasterLevelReward = "BlasterLevelReward";
  static constexpr const char* ReasonBlasterRefillEnergy = "BlasterRefillEnergy";
  static constexpr const char* ReasonDailyQuestionEntry = "DailyQuestionEntry";
  static constexpr const char* ReasonDailyQuestionReplay = "DailyQuestionReplay";

  explicit ChangeCoinBalanceData(std::string reason, int balanceChange = 0, std::string trackingView = {})
      : ChangeCurrencyBalanceData{CurrencyType::Coins, std::move(reason), balanceChange, std::move(trackingView)} {}
};

struct ChangeStarsBalanceData : ChangeCurrencyBalanceData {
  static constexpr const char* ReasonBlasterModeLevelComplete = "BlasterLevelComplete";

  explicit ChangeStarsBalanceData(std::string reason, int balanceChange = 0, std::string trackingView = {})
      : ChangeCurrencyBalanceData{CurrencyType::Stars, std::move(reason), balanceChange, std::move(trackingView)} {}
};

}  // namespace vexmo::economy
