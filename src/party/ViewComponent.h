#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::party {

// One phase of a game's screen: its intro, its questions, its result.
class ViewComponent : public Component {};

}  // namespace vexmo::party
