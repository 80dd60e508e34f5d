/*
 * Parses version texts leniently, for settings that may carry extra words after the number, and
 * throws std::invalid_argument when no version is found.
 */
#include "privacy/consent/VersionConfig.h"

#include <fmt/format.h>

#include <stdexcept>

namespace vexmo::privacy {

// Once the whole text has failed, beginnings are tried down to three characters, so "14 beta"
// yields none and throws.
Version VersionParser::Parse(std::string_view text) {
  if (const auto version = Version::Parse(text)) return *version;
  // The longest beginning of digits and points that is one: "14.4 beta" is 14.4.
  for (size_t end = std::min(text.find_first_not_of("0123456789."), text.size()); end > 2; --end)
    if (const auto version = Version::Parse(text.substr(0, end))) return *version;
  throw std::invalid_argument(fmt::format("\"{}\" could not be parsed into a valid version", text));
}

Version VersionConfig::GetVersion() const {
  if (version.empty())
    throw std::invalid_argument(fmt::format("[VersionConfig] - {} is null or empty and can not be parsed!", version));
  return VersionParser::Parse(version);
}

size_t VersionConfig::Hash() const {
  const std::hash<std::string> hash;
  // Equal configs have equal texts and so equal hashes. ToString parses the text, so hashing a bad
  // version throws.
  return (hash(version) * 397) ^ hash(ToString());
}

}  // namespace vexmo::privacy
