#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Version.h"
#include "engine/data/Fields.h"

namespace vexmo::privacy {

struct VersionParser {
  // The version that the text begins with; throws std::invalid_argument when there is none.
  static Version Parse(std::string_view text);
};

// A version in the server's settings.
struct VersionConfig {
  std::string version = "14.4";

  Version GetVersion() const;  // throws std::invalid_argument
  std::string ToString() const { return GetVersion().ToString(); }
  size_t Hash() const;

  friend bool operator==(const VersionConfig& a, const VersionConfig& b) {
    return a.version == b.version && a.GetVersion() == b.GetVersion();
  }
  friend auto operator<=>(const VersionConfig& a, const VersionConfig& b) { return a.GetVersion() <=> b.GetVersion(); }
  friend auto operator<=>(const VersionConfig& a, const Version& b) { return a.GetVersion() <=> b; }

  static constexpr auto Fields() { return FieldTable(Field("version", &VersionConfig::version)); }
};

}  // namespace vexmo::privacy
