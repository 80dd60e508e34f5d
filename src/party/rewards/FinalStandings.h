#pragma once

#include <functional>
#include <memory>

#include "engine/core/Promise.h"
#include "ui/seams/TimedEvent.h"

namespace vexmo::party {

// Rooms that are no older than this. Asks for them where that is needed, and is refused when they don't come.
Promise<> AwaitRooms(std::function<TimeSpan()> mostAge);

// Others play until the end of a party or an event: a place counts only in rooms that were refreshed since.
Promise<> AwaitFinalStandings(std::shared_ptr<const ui::TimedEvent> event);

}  // namespace vexmo::party
