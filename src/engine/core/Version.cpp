/*
 * Reads and writes versions as numbers joined by points, where parts not given stay Missing and
 * are left out of the text.
 */
#include "engine/core/Version.h"

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace vexmo {

std::optional<Version> Version::Parse(std::string_view text) {
  const auto numbers = Split(text, ".");
  if (numbers.size() < 2 || numbers.size() > 4) return std::nullopt;
  Version version(0, 0);
  for (size_t part = 0; part < numbers.size(); ++part) {
    const auto number = ParseInteger(numbers[part]);
    // A negative number is refused, as -1 would pass for a missing part.
    if (!number || *number < 0) return std::nullopt;
    version._parts[part] = *number;
  }
  return version;
}

std::string Version::ToString() const {
  std::string text = std::to_string(Major());
  // Stops at the first missing part, so 1.2 gives "1.2".
  for (size_t part = 1; part < _parts.size() && _parts[part] != Missing; ++part)
    text += "." + std::to_string(_parts[part]);
  return text;
}

}  // namespace vexmo
