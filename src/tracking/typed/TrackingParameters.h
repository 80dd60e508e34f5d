#pragma once

#include "tracking/typed/GameMode.h"
#include "tracking/typed/ITrackingParameters.h"
#include "tracking/typed/RuntimeParameters.h"

namespace vexmo::account {
class VexmoPersistedUserData;
}

namespace vexmo::tracking {

// The game's source of common variables, and the game mode that they tell of. Mode and round belong to the process,
// and outlast every instance.
class TrackingParameters : public ITrackingParameters {
 public:
  [[nodiscard]] static GameMode EnterGameMode(RuntimeParameters runtimeParameters);
  static void ExitGameMode();  // all there are, whoever holds them
  // For an event about another game than the current one.
  static void OverrideRuntime(RuntimeParameters runtimeParameters);
  static void ClearOverride();

  static void InitGameRound();
  static void StartGameRound(std::string category, std::string roomId = {});
  static void EndGameRound();

  // Empty for none.
  static std::string GetGameType();
  static std::string GetGameId();
  static std::string GetCategory();

  TrackingParameters(account::VexmoPersistedUserData& userData, int pingInterval)
      : _userData(&userData), _pingInterval(pingInterval) {}

  Text GetCore_level() const override;
  Text GetGame_id() const override;
  Text GetGame_mode_tier1() const override;
  Text GetGame_mode_tier2() const override;
  Number GetHappening_leaderboard_position() const override;
  Text GetHappening_start_ts() const override;
  Text GetHappening_tier1_id() const override;
  Text GetHappening_tier2_id() const override;
  Text GetHappening_type_tier1() const override;
  Text GetHappening_type_tier2() const override;
  Text GetLocation() const override;
  Number GetMerge_board_fillrate() const override;
  Number GetPrimary_currency_balance() const override;
  Number GetSecondary_currency_balance() const override;
  Text GetProgression() const override;
  Text GetRoom_id() const override;
  Text GetRound_id() const override;
  Number GetSkill() const override;
  Number GetXp() const override;
  Flag GetGame_is_friend() const override;
  Flag GetGame_is_recorded() const override;
  Text GetGame_language() const override;
  Text GetGame_opponent_type() const override;
  Text GetGame_opponent_userid() const override;
  Text GetGame_start_code() const override;
  Number GetRound_total_rounds() const override;
  Text GetHappening_end_ts() const override;
  Number GetPing_interval() const override;

 private:
  account::VexmoPersistedUserData* _userData;
  int _pingInterval;
};

}  // namespace vexmo::tracking
