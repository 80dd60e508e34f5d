/*
 * Declares the popup between running out of moves and losing the level, which leads either to
 * Continue or to OnClose.
 */
#pragma once

#include "solo/blaster/popups/PuzzlePopup.h"
#include "solo/blaster/scene/TargetRow.h"

namespace vexmo::solo {

// Offers more moves, for coins or a video. Closing it loses the level.
class OutOfMovesPopup : public PuzzlePopup {
 public:
  // The check for a ready video and the call that shows it must name the same placement.
  static constexpr const char* VideoPlacement = "RVBlasterOutOfMoves";

  void Awake() override;
  void Update() override;

  static constexpr auto Fields() {
    using O = OutOfMovesPopup;
    return ExtendFields<PuzzlePopup>(Field("targets", &O::_targets), Field("amount", &O::_amount),
                                     Field("price", &O::_price), Field("buyButton", &O::_buyButton),
                                     Field("videoButton", &O::_videoButton));
  }

 protected:
  void OnClose() override;

 private:
  // The common end of the purchase and the video, so both give the same moves.
  void Continue();

  Ref<TargetRow> _targets;
  Ref<Text> _amount, _price;
  Ref<ui::VXButton> _buyButton, _videoButton;
};

}  // namespace vexmo::solo
