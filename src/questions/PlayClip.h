#pragma once

#include "engine/motion/ClipPlayer.h"

namespace vexmo::questions {

// From its start, also when it is playing.
void Replay(ClipPlayer& player, const ClipRef& clip);

// The same, and calls back one frame after its end. The routine is the caller's to start.
Routine PlayClip(Ref<ClipPlayer> player, ClipRef clip, Action<> played = {});

}  // namespace vexmo::questions
