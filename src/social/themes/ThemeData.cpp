#include "social/themes/ThemeData.h"

namespace vexmo::social {

const RegisterAsset<ThemeData> themeData("ThemeData");

int ThemeData::RequiredArenaLevel() const {
  const auto found = std::ranges::find(Requirements(), Condition::ArenaLevel, &Requirement::condition);
  return found == Requirements().end() ? -1 : found->ArenaLevel().value_or(-1);
}

}  // namespace vexmo::social
