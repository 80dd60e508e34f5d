#pragma once

#include "account/VexmoUser.h"
#include "engine/core/Event.h"
#include "social/network/FacebookDeserializer.h"

namespace vexmo::social {

// Links the account to the social network, to find which of the player's friends there play the game.
class FacebookIntegration {
 public:
  // True: the game server refused the link, and the text names the player who has it, if that is known. False: the
  // text says what else went wrong.
  using ErrorCallback = Action<bool, const std::string&>;

  static Event<>& OnFacebookReceivedAllDataDone();  // after a load or a logout

  static bool IsLoggedIn();
  static const std::vector<account::VexmoUser>& FacebookUsers();          // the friends who play
  static const std::map<std::string, FacebookFriend>& FacebookFriends();  // all of them, by their id there

  static void Init(Action<> onInitComplete);
  static void Login(Action<bool> onLoginComplete);
  // Reads profile and friends, and links the account to that profile if it isn't yet.
  static void Load(ErrorCallback errorCallback = {});
  static void Disconnect(Action<bool> onDisconnectComplete = {});  // told whether the server removed the link
  static void Logout();
};

}  // namespace vexmo::social
