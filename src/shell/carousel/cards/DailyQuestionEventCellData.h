#pragma once

#include "shell/carousel/EventsViewDataCreator.h"

namespace vexmo::shell {

DateTime NextLocalMidnight();

struct DailyQuestionEventCellData : EventsViewScrollItemData {
  bool HasPlayedToday = false;
  bool IsOver = false;  // only a gift waits
};

}  // namespace vexmo::shell
