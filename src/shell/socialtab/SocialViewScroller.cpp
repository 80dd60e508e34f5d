/*
 * Fills the social tab's list from its model and answers the buttons on the friend cards. AddCells
 * turns the users into cards, marks those that may be won back, and only then groups them into
 * rows. A tapped card comes back through HandleCellButtonClick, which starts the challenge.
 */
#include "shell/socialtab/SocialViewScroller.h"

#include "economy/GameBalanceConfig.h"
#include "services/texts/Localisation.h"
#include "shell/newgame/friends/FriendCards.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::shell {

using services::Localisation;

void SocialViewScroller::AddCells() {
  // A search keeps its header even with no hits; a friends list that is empty and still loading
  // adds just the closing space.
  if (_model->IsSearchResult || !_model->Users.empty()) {
    AddSubHeader(_model->IsSearchResult ? Localisation::Text("GENERAL_SEARCH") : Localisation::Text("GENERAL_FRIENDS"),
                 ui::Colors::PeriwinkleColor);
    const SmallCells cards = MakeFriendCards(_model->Users, {this, &SocialViewScroller::HandleCellButtonClick});
    const bool marksDormant = economy::GameBalanceConfig::Get().ChurnedFriendPopupEnabled;
    for (const auto& card : cards) {
      card->ParentViewName = ViewName;
      card->ReactivationCandidate =
          marksDormant && card->OpponentUser.reactivationCandidate && card->Status != duel::FriendStatus::SentInvite;
    }
    for (const auto& row : SocialRowCell::RowsOf(cards)) AddCell(row);
    AddSpaceCell(50);
  } else if (_model->IsFullyLoaded()) {
    AddCell<NoFriendsFoundCellData>();
  }
  AddSpaceCell(26);
}

void SocialViewScroller::HandleCellButtonClick(SocialCell& cell) {
  using Reasons = duel::ClassicDefaultGameViewModel::StartReasons;
  const bool isDormant = cell.User().reactivationCandidate;
  // The button changes only when Act returns true; otherwise it stays as it was.
  if (duel::Challenge::Act(cell.User(),
                           {.ViewName = ViewName,
                            .StartReason = isDormant ? Reasons::InviteDormantFriendSocialView : Reasons::InviteSent}))
    cell.SetButtonAsInviteSent();
}

const Register<SocialViewScroller> registered;

}  // namespace vexmo::shell
