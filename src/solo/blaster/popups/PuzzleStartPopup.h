#pragma once

#include "solo/blaster/popups/PuzzlePopup.h"
#include "solo/blaster/scene/TargetRow.h"

namespace vexmo::solo {

// Tells the level's targets, and offers the boosters that lie on the board from the start.
class PuzzleStartPopup : public PuzzlePopup {
 public:
  void Awake() override;

  static constexpr auto Fields() {
    using P = PuzzleStartPopup;
    return ExtendFields<PuzzlePopup>(Field("title", &P::_title), Field("targets", &P::_targets),
                                     Field("playButton", &P::_playButton));
  }

 protected:
  void OnClose() override { Leave(); }

 private:
  void Play();

  Ref<Text> _title;
  Ref<TargetRow> _targets;
  Ref<ui::VXButton> _playButton;
};

}  // namespace vexmo::solo
