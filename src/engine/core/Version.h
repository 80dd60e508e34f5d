#pragma once

#include <array>
#include <compare>
#include <optional>
#include <string>
#include <string_view>

namespace vexmo {

// Two to four numbers with points between them. A missing one sorts below 0, so 1.2 comes before 1.2.0.
class Version {
 public:
  constexpr Version(int major, int minor, int build = Missing, int revision = Missing)
      : _parts{major, minor, build, revision} {}

  static std::optional<Version> Parse(std::string_view text);

  constexpr int Major() const { return _parts[0]; }
  constexpr int Minor() const { return _parts[1]; }
  constexpr int Build() const { return _parts[2]; }
  constexpr int Revision() const { return _parts[3]; }

  constexpr Version ToThreeParts() const { return Version(Major(), Minor(), Build()); }
  std::string ToString() const;

  friend constexpr auto operator<=>(const Version&, const Version&) = default;

 private:
  static constexpr int Missing = -1;
  std::array<int, 4> _parts;
};

}  // namespace vexmo
