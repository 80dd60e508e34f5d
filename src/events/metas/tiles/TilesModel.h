#pragma once

#include "events/leagues/RewardsSettings.h"
#include "events/metas/MetaStates.h"
#include "events/metas/tiles/TilesConfig.h"
#include "events/metas/tiles/TilesCustomPlayerState.h"
#include "events/model/EventData.h"

namespace vexmo::events {

enum class TilesState {
  MetaSelectCategory,
  MetaUnlockCategory,
  MetaLoading,
  Game,
  MetaForceLeaderboard,
  MetaLeaguesOnboarding
};

// What the board shows. The rules are the controller's.
struct TilesModel : MetaStates<TilesState> {
  std::shared_ptr<events::EventData> EventData;
  events::TilesConfig TilesConfig;
  std::shared_ptr<const EventPlayerState> PlayerState;
  TilesCustomPlayerState CustomPlayerState;
  bool HasLeagues = false;
  std::optional<LeagueChestData> Chest;
  int NeedForNext = 0;                   // the event score that unlocks the next tile
  float BarFromPerc = 0, BarToPerc = 0;  // as last seen, and now

  Event<int> OnCategoryClick, OnCategoryUnlocked, OnKeyAnimationFinished;
  Event<> OnClaimReward;  // of the chest

  bool LockedCategoryExists() const { return CustomPlayerState.UnlockedCount() < std::ssize(TilesConfig.Categories); }
  bool IsPerfect() const {
    return CustomPlayerState.GetFullScore() >= TilesConfig.MaxScore * int(TilesConfig.Categories.size());
  }
  bool IsChestNext() const { return !LockedCategoryExists() && Chest && !CustomPlayerState.HasClaimedChest; }
  // The event score that opens the next tile or the chest; 0 when the next tile is free, or all is open.
  int NextGoal() const { return LockedCategoryExists() ? NeedForNext : IsChestNext() ? Chest->Score : 0; }
};

}  // namespace vexmo::events
