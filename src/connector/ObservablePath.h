#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Strings.h"

namespace vexmo::connector {

// Names data of the server that may change, from the general to the particular.
struct ObservablePath {
  std::vector<std::string> Path;
  bool IsRequestSupported = true;  // there is a request for exactly this

  ObservablePath() = default;
  explicit ObservablePath(std::vector<std::string> path) : Path(std::move(path)) {}
  static ObservablePath Parse(std::string_view text) { return ObservablePath(Split(text, "/")); }

  bool BeginsWith(const ObservablePath& prefix) const {
    return prefix.Path.size() <= Path.size() && std::equal(prefix.Path.begin(), prefix.Path.end(), Path.begin());
  }
};

struct ChatThreadObservablePath : ObservablePath {
  ChatThreadObservablePath() : ObservablePath({"chats"}) { IsRequestSupported = false; }
  explicit ChatThreadObservablePath(int64_t threadId)
      : ObservablePath({"chats", "chatThread", std::to_string(threadId)}) {}
};
struct FriendListObservablePath : ObservablePath {
  FriendListObservablePath() : ObservablePath({"friends", "friendList"}) {}
};
struct FriendOnlineStatusObservablePath : ObservablePath {
  FriendOnlineStatusObservablePath() : ObservablePath({"friends", "onlineStatus"}) {}
  explicit FriendOnlineStatusObservablePath(int64_t userId)
      : ObservablePath({"friends", "onlineStatus", std::to_string(userId)}) {}
};
struct CurrencyUpdatePath : ObservablePath {
  explicit CurrencyUpdatePath(std::string userId)
      : ObservablePath({"primetime", "currencyUpdate", std::move(userId)}) {}
};
struct InviteObservablePath : ObservablePath {
  InviteObservablePath() : ObservablePath({"multiplayer", "invites"}) {}
};
struct RoomObservablePath : ObservablePath {
  RoomObservablePath() : ObservablePath({"multiplayer", "room"}) {}
  explicit RoomObservablePath(std::string roomId) : ObservablePath({"multiplayer", "room", std::move(roomId)}) {}
};

struct UserStateObservablePath : ObservablePath {
  UserStateObservablePath() : ObservablePath({"userstate"}) {}
};

}  // namespace vexmo::connector
