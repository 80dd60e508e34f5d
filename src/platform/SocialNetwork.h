#pragma once

#include <string>
#include <vector>

#include "engine/core/Promise.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// The social network in which the player has friends. On a desktop the game server plays it, and the person at this
// device is known by the random key in the file "device/social-network.json".
class SocialNetwork : public Replaceable<SocialNetwork> {
 public:
  struct Result {
    std::string raw;    // the answer as JSON; that of a login holds the access token
    std::string error;  // empty for none
    bool isCancelled = false;
  };

  bool IsAdvertiserTrackingEnabled = false;  // follows the player's answer about tracking

  virtual void Connect(const std::string& serverUrl) = 0;
  virtual bool IsInitialised() const = 0;
  virtual void Initialise(Action<> onComplete) = 0;

  bool IsLoggedIn() const { return !AccessToken().empty(); }
  virtual std::string AccessToken() const = 0;
  virtual Promise<Result> LogIn(const std::vector<std::string>& readPermissions) = 0;
  virtual void LogOut() = 0;
  virtual Promise<Result> Graph(const std::string& query) = 0;  // a path with its fields: "/me?fields=id"

  static std::unique_ptr<SocialNetwork> Make();
};

}  // namespace vexmo::platform
