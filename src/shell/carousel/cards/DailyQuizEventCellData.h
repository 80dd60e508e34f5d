/*
 * Holds what a daily quiz card shows: its event and the player's tier and leaderboard place.
 */
#pragma once

#include "events/model/EventData.h"
#include "shell/carousel/EventsViewDataCreator.h"

namespace vexmo::shell {

struct DailyQuizEventCellData : EventsViewScrollItemData {
  std::shared_ptr<events::EventData> EventData;
  int CurrentTierInEvent = 0;
  int LeaderBoardPosition = 1;  // from 1
};

}  // namespace vexmo::shell
