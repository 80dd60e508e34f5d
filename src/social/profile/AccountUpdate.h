#pragma once

#include "account/VexmoUser.h"
#include "engine/core/Promise.h"
#include "engine/objects/Component.h"

namespace vexmo::social {

// Changes the local player's account; an empty password keeps the one there is. The player hears of a refusal here,
// also when they have left the place that asked for the change, or type there.
Promise<account::VexmoUser> UpdateAccount(const Component& place, const std::string& username, const std::string& email,
                                          const std::string& password = {});

}  // namespace vexmo::social
