#pragma once

#include "events/metas/MetaStates.h"
#include "events/metas/meters/MetersConfig.h"
#include "events/model/EventData.h"

namespace vexmo::events {

enum class MetersState { ShowMeters, ClaimReward, PurchaseEntry, MetaLoading, Game, ShowLeaderboard };

struct MetersViewModel : MetaStates<MetersState> {
  std::shared_ptr<events::EventData> EventData;
  events::MetersConfig MetersConfig;
  MetersCustomPlayerState CustomPlayerState;
  std::optional<int> WorseRound;  // the score of the last game, where it changed nothing

  Event<> OnCurrentMeterAnimatedIn;  // the current one has risen to its score
  Event<> OnLeaderboardContinue;

  const MeterData* CurrentMeter() const {  // none once all are full
    const int index = CustomPlayerState.CurrentMeterIndex;
    return index < MetersConfig.MeterCount() ? &MetersConfig.Meters[index] : nullptr;
  }
  bool HasRewardToClaim() const { return CustomPlayerState.ClaimRewardIndex < CustomPlayerState.CurrentMeterIndex; }
  bool IsDone() const { return !CurrentMeter() && !HasRewardToClaim(); }
};

}  // namespace vexmo::events
