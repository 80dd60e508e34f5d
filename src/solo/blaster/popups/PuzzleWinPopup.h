/*
 * Declares the result popup of a won level, with a score and stars beside the inherited buttons
 * and energy bar.
 */
#pragma once

#include "solo/blaster/StarRow.h"
#include "solo/blaster/popups/PuzzleResultPopup.h"

namespace vexmo::solo {

class PuzzleWinPopup : public PuzzleResultPopup {
 public:
  void Awake() override;

  static constexpr auto Fields() {
    using P = PuzzleWinPopup;
    return ExtendFields<PuzzleResultPopup>(Field("score", &P::_score), Field("stars", &P::_stars));
  }

 private:
  Ref<Text> _score;
  Ref<StarRow> _stars;
};

}  // namespace vexmo::solo
