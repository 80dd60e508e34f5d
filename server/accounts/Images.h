#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

// Pictures of players travel beside the requests. One is posted to an address that a request hands out with a token,
// and can be fetched from there once a second request has completed it. Nobody guesses the address.
constexpr const char* UploadTokenField = "token";

void PublishImagesAt(Database& database, const std::string& address);  // an image's id follows it

// The status of the answer to the post.
int ReceiveImage(Call& call, const std::string& imageId, const std::string& token, const std::string& bytes);
std::optional<std::string> ReadImage(Database& database, const std::string& imageId);
connector::OptionalText ProfileImageUrl(Call& call, int64_t userId);

}  // namespace vexmo::server
