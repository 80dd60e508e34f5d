#pragma once

#include <string_view>

#include "connector/Errors.h"
#include "engine/data/Json.h"

namespace vexmo::server {

constexpr size_t LongestList = 100;
constexpr size_t LongestWord = 128;  // in bytes: an id, a key, a name

// The refusal of what no sound client sends.
connector::ServerError InvalidRequest(std::string_view description);

// All of these refuse the request.
void Require(bool isSo, std::string_view rule);
void RequireAtMost(size_t size, size_t most, std::string_view what);
void RequireWord(std::string_view text, std::string_view what);  // neither empty nor too long
// Copying JSON takes stack for every level, so a few thousand brackets would end the server or another player's game.
Json ParseShallowJson(std::string_view text, std::string_view what);

}  // namespace vexmo::server
