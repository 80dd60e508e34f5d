#pragma once

#include <memory>

#include "engine/core/Promise.h"
#include "ui/seams/TimedEvent.h"

namespace vexmo::party {

// Others play until the end of a party or an event: a place counts only in rooms that were refreshed since. Asks for
// them where that is needed, and is refused when they don't come.
Promise<> AwaitFinalStandings(std::shared_ptr<const ui::TimedEvent> event);

}  // namespace vexmo::party
