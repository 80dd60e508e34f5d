/*
 * Shows how many stars of a row are earned by swapping their sprites, and lets a newly earned one
 * bounce into place with a sound.
 */
#include "solo/blaster/StarRow.h"

#include "engine/motion/Tween.h"
#include "solo/blaster/scene/PuzzleSounds.h"

namespace vexmo::solo {

void StarRow::Show(int stars) {
  _count = stars;
  for (int star = 0; star < std::ssize(_stars); ++star) _stars[star]->SetSprite(star < stars ? _fullStar : _emptyStar);
}

void StarRow::Earn(int star) {
  // Earn(1) fills stars 0 and 1, so the stars before it need no call of their own.
  Show(star + 1);
  Tween::Scale(Star(star), 1, 0.45).From(2.2f).Ease(Ease::OutBounce);
  PlayPuzzleSound("BlasterStar", 1 + float(star) / 8);
}

const Register<StarRow> registered;

}  // namespace vexmo::solo
