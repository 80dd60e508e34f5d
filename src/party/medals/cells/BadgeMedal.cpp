/*
 * Writes a count such as "x3" and shows the object only above zero.
 */
#include "party/medals/cells/BadgeMedal.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::party {

void BadgeMedal::InitMedal(int count) {
  _count->Content = fmt::format("x{}", count);
  Object().SetActive(count > 0);
}

const Register<BadgeMedal> registered;

}  // namespace vexmo::party
