/*
 * Checks requests and throws an InvalidRequest for the first rule that is broken; a size equal to
 * the limit still passes.
 */
#include "server/Limits.h"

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

// Counts open brackets before parsing: 64 levels pass, the 65th is refused. Brackets within quotes
// don't count, and an escaped quote is skipped so that it doesn't end the text. Depth stops at 0,
// since a size_t would wrap around.
Json ParseShallowJson(std::string_view text, std::string_view what) {
  constexpr size_t deepest = 64;
  size_t depth = 0;
  bool isInText = false;
  for (size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (c == '"')
      isInText = !isInText;
    else if (isInText)
      i += c == '\\';
    else if (c == '[' || c == '{')
      RequireAtMost(++depth, deepest, "levels of JSON");
    else if ((c == ']' || c == '}') && depth > 0)
      --depth;
  }
  return ParseJson(text, what);
}

}  // namespace vexmo::server
