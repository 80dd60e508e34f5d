#include "solo/blaster/popups/PuzzlePopup.h"

namespace vexmo::solo {

namespace {

// The level's file is missing.
class NoMoreLevelsPopup : public PuzzlePopup {
 protected:
  void OnClose() override { Leave(); }
};

}  // namespace

const Register<NoMoreLevelsPopup> registered;

}  // namespace vexmo::solo
