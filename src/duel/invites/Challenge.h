#pragma once

#include "account/VexmoUser.h"
#include "duel/view/GameViewModel.h"
#include "multiplayer/rooms/IRoom.h"

namespace vexmo::duel {

// What comes next between the player and somebody else, in the order of the lists of friends.
enum class FriendStatus { ReceivedInvite, CanInvite, SentInvite, CantSendInvite, Playing };

// For every place that shows other players: what can be done with them, and how it is done.
struct Challenge {
  struct Origin {
    std::string ViewName = {};  // for analytics
    std::string StartReason = ClassicDefaultGameViewModel::StartReasons::InviteSent;
    bool LeadsHome = false;  // a refusal then waits until the player is there
  };

  // From the rooms and the invitations on their way. Nobody challenges themselves, whom they have blocked, or
  // whoever is gone.
  static FriendStatus StatusOf(int64_t userId);
  static std::string ButtonText(int64_t userId);
  static multiplayer::RoomPtr InvitationFrom(int64_t userId);  // or none

  // Offers their invitation, or sends one; says that one waits for its answer, or goes on with the duel. These two take
  // the place of the popup that asked. Tells whether an invitation has been sent.
  static bool Act(const account::VexmoUser& user, const Origin& origin);
  static void ShowAlreadyInvited(const account::VexmoUser& user);
};

}  // namespace vexmo::duel
