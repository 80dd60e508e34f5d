/*
 * Finds the coming local midnight and hands it out in UTC.
 */
#include "shell/carousel/cards/DailyQuestionEventCellData.h"

#include "services/time/CommonHelper.h"

namespace vexmo::shell {

DateTime NextLocalMidnight() { return services::CommonHelper::Today().AddDays(1).ToUtc(); }

}  // namespace vexmo::shell
