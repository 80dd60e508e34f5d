/*
 * Holds the process's one Frame; setting overwrites what earlier references see.
 */
#include "engine/core/Frame.h"

#include "engine/core/ProcessWide.h"

namespace vexmo {

const Frame& CurrentFrame() { return ProcessWide<Frame>(); }
void SetCurrentFrame(const Frame& frame) { ProcessWide<Frame>() = frame; }

}  // namespace vexmo
