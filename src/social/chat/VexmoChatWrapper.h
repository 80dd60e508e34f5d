#pragma once

#include "account/VexmoUser.h"

namespace vexmo::duel {
enum class ClassicGameStatusEnum;
}

namespace vexmo::social {

class VexmoChatMethodsV2;
class VexmoFriendMethods;

// Who may chat with whom, and what waits to be read.
class VexmoChatWrapper {
 public:
  static constexpr const char* FeatureName = "chat";

  // None without a hub.
  static VexmoChatMethodsV2* ChatMethodsV2();
  static VexmoFriendMethods* FriendMethods();
  static account::VexmoPublicUserState& PublicUserState();

  static bool ChatIsLocked();  // by the player's level
  static bool ChatIsEnabled(duel::ClassicGameStatusEnum gameStatus, std::optional<account::VexmoUser> opponentUser);

  static int GetUnreadMessagesCount(const std::string& roomId);
  static int GetUnreadMessagesCount(int64_t opponentId);
};

}  // namespace vexmo::social
