#pragma once

#include "backend/userstate/UserStateData.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

// None when it was never written. Whether the one who asks may see it is the caller's matter.
connector::OptionalText StateOf(Call& call, int64_t userId, backend::UserStateType type,
                                const std::string& nameSpace = "");
// The public one without the notes that only the player's own devices need, since it goes out with every room and list.
connector::OptionalText ShownStateOf(Call& call, int64_t userId);
void SetState(Call& call, int64_t userId, backend::UserStateType type, const std::string& data,
              const std::string& nameSpace = "");

}  // namespace vexmo::server
