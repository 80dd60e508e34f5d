#pragma once

#include <string_view>

#include "connector/Errors.h"

namespace vexmo::server {

constexpr size_t LongestList = 100;
constexpr size_t LongestWord = 128;  // in bytes: an id, a key, a name
constexpr int DeepestJson = 64;      // well below what a client reads, since answers wrap it

// The refusal of what no sound client sends.
connector::ServerError InvalidRequest(std::string_view description);

// All of these refuse the request.
void Require(bool isSo, std::string_view rule);
void RequireAtMost(size_t size, size_t most, std::string_view what);
void RequireWord(std::string_view text, std::string_view what);  // neither empty nor too long

}  // namespace vexmo::server
