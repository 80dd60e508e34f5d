#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

// Pictures of players travel beside the requests. One is posted to an address that a request hands out with a token,
// and can be fetched from there once a second request has completed it. Nobody guesses the address.
constexpr const char* UploadTokenField = "token";

connector::OptionalText ProfileImageUrl(Call& call, int64_t userId);

}  // namespace vexmo::server
