/*
 * Declares a cell for one place number that can be dimmed and later landed with sparks. Each new
 * number goes through SetPosition into the cell's data, from which UpdateUI makes the text.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Particles.h"
#include "party/leaderboard/LeaderboardListData.h"
#include "party/leaderboard/cells/PartyLeaderboardCellView.h"

namespace vexmo::party {

// The player's place, above a leaderboard.
class PartyLeaderboardHeaderCell : public PartyLeaderboardCellView<PartyLeaderboardHeaderCellData> {
 public:
  void SetPosition(int position);  // from 1
  void Dim();                      // while the player still climbs
  // Sets the number itself, so no SetPosition is needed before it.
  void Land(int position);
  void UpdateUI() override;

  static constexpr auto Fields() {
    return ExtendFields<PartyLeaderboardCellView>(Field("position", &PartyLeaderboardHeaderCell::_positionsText),
                                                  Field("sparks", &PartyLeaderboardHeaderCell::_sparks));
  }

 private:
  Ref<Text> _positionsText;
  Ref<Particles> _sparks;
};

}  // namespace vexmo::party
