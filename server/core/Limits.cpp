/*
 * Turns a broken rule into a thrown ServerError that says which rule it was. A size equal to the
 * limit still passes: 128 bytes are a word, 129 are refused.
 */
#include "server/core/Limits.h"

#include <fmt/format.h>

namespace vexmo::server {

connector::ServerError InvalidRequest(std::string_view description) {
  return {"invalid request", std::string(description)};
}

void Require(bool isSo, std::string_view rule) {
  if (!isSo) throw InvalidRequest(rule);
}

void RequireAtMost(size_t size, size_t most, std::string_view what) {
  if (size > most) throw InvalidRequest(fmt::format("{}: {} is more than {}", what, size, most));
}

void RequireWord(std::string_view text, std::string_view what) {
  if (text.empty()) throw InvalidRequest(fmt::format("{} is missing", what));
  RequireAtMost(text.size(), LongestWord, what);
}

}  // namespace vexmo::server
