/*
 * Declares the pause popup, in which closing means resuming.
 */
#pragma once

#include "solo/blaster/popups/PuzzlePopup.h"

namespace vexmo::solo {

class PuzzlePausePopup : public PuzzlePopup {
 public:
  void Awake() override;

  static constexpr auto Fields() {
    using P = PuzzlePausePopup;
    return ExtendFields<PuzzlePopup>(Field("resumeButton", &P::_resumeButton),
                                     Field("giveUpButton", &P::_giveUpButton));
  }

 protected:
  // Runs for the close button and the resume button alike, and hands the level back after the
  // fade.
  void OnClose() override;

 private:
  Ref<ui::VXButton> _resumeButton, _giveUpButton;
};

}  // namespace vexmo::solo
