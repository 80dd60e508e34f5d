#pragma once

#include <compare>
#include <string>
#include <string_view>

namespace vexmo::account {

// Of the client: always three numbers. A text stands for its version.
class Version {
 public:
  constexpr Version(int major, int minor, int patch) : _major(major), _minor(minor), _patch(patch) {}
  Version(std::string_view text);  // throws std::invalid_argument
  Version(const char* text) : Version(std::string_view(text)) {}
  Version(const std::string& text) : Version(std::string_view(text)) {}

  constexpr int Major() const { return _major; }
  constexpr int Minor() const { return _minor; }
  constexpr int Patch() const { return _patch; }
  std::string ToString() const;

  friend constexpr auto operator<=>(const Version&, const Version&) = default;

 private:
  int _major, _minor, _patch;
};

}  // namespace vexmo::account
