#pragma once

#include "connector/records/UserStates.h"

namespace vexmo::backend {

// Who may see and change a document.
enum class UserStateType {
  PrivateClientReadWrite,
  PrivateClientOnlyReadWrite,
  PublicClientRead,
  PublicClientReadWrite
};
constexpr auto Enumerators(UserStateType) {
  using enum UserStateType;
  return std::to_array<std::pair<std::string_view, UserStateType>>(
      {{"private_client_read_write_type", PrivateClientReadWrite},
       {"private_client_only_read_write_type", PrivateClientOnlyReadWrite},
       {"public_client_read_type", PublicClientRead},
       {"public_client_read_write_type", PublicClientReadWrite}});
}

// What a document wants after it took in the server's copy.
enum class ServerAction { None, WriteLocalState };

// A document of some player.
struct UserStateRequestData {
  int64_t RequestedUserId = 0;
  UserStateType Type = UserStateType::PrivateClientReadWrite;
  connector::OptionalText Namespace;
};

struct UserStateResponseData : UserStateRequestData {
  connector::OptionalText DataStr;  // JSON; none when the server has no copy
};

}  // namespace vexmo::backend
