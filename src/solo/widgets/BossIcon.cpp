/*
 * Picks a boss's sprite by its id; if ids repeat, the first entry wins.
 */
#include "solo/widgets/BossIcon.h"

namespace vexmo::solo {

void BossIcon::SetBossIcon(int id) {
  if (const auto found = std::ranges::find(_bosses, id, &BossIconData::id); found != _bosses.end())
    _image->SetSprite(found->sprite);
}

const Register<BossIcon> registered;

}  // namespace vexmo::solo
