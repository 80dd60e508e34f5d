/*
 * Puts a bar beyond each edge of the content, and hides both where the width is 1 or less.
 */
#include "ui/fitting/MagicFitSideShow.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

void MagicFitSideShow::SetWidthOfSideShow(float width, float fixedWidth) {
  Object().SetActive(width > 1);
  // With stretched anchors in a parent 1080 wide, a width of 270 puts the left bar from -270 to 0
  // and the right one from 1080 to 1350.
  _left->Transform.SetOffsets({-width, 0}, {-fixedWidth, 0});
  _right->Transform.SetOffsets({fixedWidth, 0}, {width, 0});
}

const Register<MagicFitSideShow> registered;

}  // namespace vexmo::ui
