/*
 * Turns a room's status text into its enum by exact, case-sensitive match; any other text is
 * logged as an error and gives NotSet.
 */
#include "duel/room/ClassicGameStatus.h"

#include "engine/core/Log.h"

namespace vexmo::duel {

RoomStatusEnum RoomStatus::ToStatusEnum(std::string_view status) {
  if (status == "open") return RoomStatusEnum::Open;
  if (status == "closed") return RoomStatusEnum::Closed;
  if (status == "finished") return RoomStatusEnum::Finished;
  Log::Error("Could not parse the status {} to a valid ClassicGameStatusEnum", status);
  return RoomStatusEnum::NotSet;
}

}  // namespace vexmo::duel
