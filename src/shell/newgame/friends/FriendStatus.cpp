/*
 * Works out from the classic rooms how the player stands with a friend, and makes a card for that
 * standing. GetFriendStatus boils the rooms down to one status; MakeFriendCard asks no service for
 * it but takes the status from its caller and picks the texts by it. ShowAlreadyInvited is the
 * popup for a friend who has been invited before.
 */
#include "shell/newgame/friends/FriendStatus.h"

#include "duel/lists/QuickFriendStatus.h"
#include "engine/core/Strings.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/Localisation.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::shell {

using services::Localisation;

FriendStatus GetFriendStatus(const std::vector<multiplayer::RoomPtr>& classicRooms, int64_t userId) {
  const duel::QuickFriendStatus status(classicRooms, userId);
  // The order decides when several hold: a received invite wins over a sent one, and either wins
  // over a running duel.
  if (status.HasReceivedInviteFromUser()) return FriendStatus::ReceivedInvite;
  if (status.HasSentInviteToUser()) return FriendStatus::SentInvite;
  return status.HasAnyPlayableClassicRoomWithUser() ? FriendStatus::CantSendInvite : FriendStatus::CanInvite;
}

std::shared_ptr<SmallCellData> MakeFriendCard(const account::VexmoUser& user, FriendStatus status) {
  const auto card = std::make_shared<SmallCellData>();
  card->OpponentUser = user;
  card->HeaderText = user.username.value_or("");
  // Only a received invite and a friend who can be invited get a button text; for the other
  // statuses it stays empty.
  if (status == FriendStatus::ReceivedInvite) {
    card->InfoText = Localisation::Text("general_challenged_you");
    card->ButtonText = Localisation::Text("invite_popup_button_accept");
  } else if (status == FriendStatus::CanInvite) {
    card->InfoText = FillIn(Localisation::Text("stats_score"), {std::to_string(user.rating)});
    card->ButtonText = Localisation::Text("profile_popup_button_invite");
  } else {
    card->InfoText = Localisation::Text("GAMES_INVITE_ANSWER_WAITING");
  }
  return card;
}

void ShowAlreadyInvited(const account::VexmoUser& user) {
  // The name is the user's own text, so its markup is escaped before it goes into the body.
  const std::string name = EscapeMarkup(user.username.value_or(""));
  const std::string body =
      FillIn(services::ConvertToCSharpFormat(Localisation::Text("ERROR_ALREADY_INVITED_XX")), {name, name});
  ui::ShowInformation(Localisation::Text("ERROR_ALREADY_INVITED_TITLE"), body);
}

}  // namespace vexmo::shell
