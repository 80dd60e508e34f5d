/*
 * Reads and writes versions as three integers joined by dots. Reading is strict and throws, naming
 * the stage that failed: 1.x.0 stops at Minor.
 */
#include "account/migrations/Version.h"

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace vexmo::account {

Version::Version(std::string_view text) {
  const auto parts = Split(text, ".");
  if (parts.size() != 3) throw std::invalid_argument("version string does not follow versioning scheme");
  const auto parse = [&parts](size_t index, std::string_view name) {
    const auto number = ParseInteger(parts[index]);
    if (!number) throw std::invalid_argument(fmt::format("{} version stage can't be parsed", name));
    return *number;
  };
  _major = parse(0, "Major");
  _minor = parse(1, "Minor");
  _patch = parse(2, "Patch");
}

std::string Version::ToString() const { return fmt::format("{}.{}.{}", _major, _minor, _patch); }

}  // namespace vexmo::account
