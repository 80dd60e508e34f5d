#pragma once

#include "account/state/Documents.h"

namespace vexmo::account {

// What an avatar view needs of a player.
struct CosmeticsData {
  OptionalText avatarCode;  // from before there were avatars of parts
  std::shared_ptr<const VexmoPublicUserState> userState;
};

}  // namespace vexmo::account
