/*
 * Hands each colour its count, then sets the side padding.
 */
#include "party/medals/cells/BadgeMedals.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::party {

void BadgeMedals::Init(int gold, int silver, int bronze) {
  _goldMedal->InitMedal(gold);
  _silverMedal->InitMedal(silver);
  _bronzeMedal->InitMedal(bronze);
  // Counts colours, not medals: 2 gold and 1 bronze are a pair, 5 gold alone are not.
  const bool isPair = (gold > 0) + (silver > 0) + (bronze > 0) == 2;
  const float inset = isPair ? _paddingTwoMedals : _regularPaddingMedals;
  if (_layoutGroup) _layoutGroup->Padding = {.left = inset, .right = inset};
}

const Register<BadgeMedals> registered;

}  // namespace vexmo::party
