#pragma once

#include "account/VexmoUser.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

// Whom the caller has added, in that order, each with the rating in this locale. Adding needs no consent.
std::vector<account::VexmoUser> FriendsOfCaller(Call& call, const std::string& locale);

}  // namespace vexmo::server
