/*
 * Draws the row that marks off a league zone, taking its text, colour and arrows from the sign of
 * Change.
 */
#include "party/leaderboard/cells/LeagueLeaderboardZoneHeaderCell.h"

#include "engine/objects/ComponentClass.h"
#include "services/texts/Localisation.h"

namespace vexmo::party {

using services::Localisation;

void LeagueLeaderboardZoneHeaderCell::UpdateUI() {
  // A Change of 0 falls to the demotion side here, but the text and arrows are then switched off,
  // so that choice doesn't show. A Change of 2 gives the promotion look, -1 the demotion look.
  const bool isPromotion = _data->Change > 0;
  const Colour& colour = isPromotion ? _promoteColour : _demoteColour;
  _zoneText->Object().SetActive(_data->Change != 0);
  _zoneText->SetColour(colour);
  _zoneText->Content = isPromotion ? Localisation::Text("question_streak_leagues_promotion_zone")
                                   : Localisation::Text("question_streak_leagues_demotion_zone");
  for (const auto& arrow : _arrows) {
    arrow->Object().SetActive(_data->Change != 0);
    arrow->SetColour(colour);
    arrow->SetSprite(isPromotion ? _promoteSprite : _demoteSprite);
  }
}

const Register<LeagueLeaderboardZoneHeaderCell> registered;

}  // namespace vexmo::party
