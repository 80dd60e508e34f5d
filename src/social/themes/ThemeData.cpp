/*
 * Reads the arena level from a theme's requirements: the first such requirement decides, and one
 * without a level gives -1.
 */
#include "social/themes/ThemeData.h"

namespace vexmo::social {

int ThemeData::RequiredArenaLevel() const {
  const auto found = std::ranges::find(Requirements(), Condition::ArenaLevel, &Requirement::condition);
  return found == Requirements().end() ? -1 : found->ArenaLevel().value_or(-1);
}

const Register<ThemeData> registered;

}  // namespace vexmo::social
