#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "party/leaderboard/cells/PartyLeaderboardCellView.h"

namespace vexmo::party {

struct LeagueLeaderboardZoneHeaderCellData : ui::BaseCellData {
  int Change = 0;  // above 0 promotion, below 0 demotion

  float CalculateHeight() const override { return 150; }
};

// The line below those who go up a league, or above those who go down.
class LeagueLeaderboardZoneHeaderCell : public PartyLeaderboardCellView<LeagueLeaderboardZoneHeaderCellData> {
 public:
  void UpdateUI() override;

  static constexpr auto Fields() {
    using C = LeagueLeaderboardZoneHeaderCell;
    return ExtendFields<PartyLeaderboardCellView>(
        Field("text", &C::_zoneText), Field("arrows", &C::_arrows), Field("promoteSprite", &C::_promoteSprite),
        Field("demoteSprite", &C::_demoteSprite), Field("promoteColour", &C::_promoteColour),
        Field("demoteColour", &C::_demoteColour));
  }

 private:
  Ref<Text> _zoneText;
  std::vector<Ref<Image>> _arrows;
  SpriteRef _promoteSprite, _demoteSprite;
  Colour _promoteColour, _demoteColour;
};

}  // namespace vexmo::party
