#pragma once

#include <deque>
#include <filesystem>
#include <map>
#include <optional>
#include <string>

#include "engine/core/Geometry.h"

namespace vexmo::walks {

// How long the steps of the English walk took and where it tapped. The other languages follow it where a text is in no
// table: a date, a number, the server's words.
class Trail {
 public:
  struct Footprint {
    double seconds = 0;
    Vector2 finger;
  };

  explicit Trail(std::filesystem::path file);

  void Leave(const std::string& place, const Footprint& footprint) const;
  // The next one that the step at this place has left.
  std::optional<Footprint> Follow(const std::string& place);

 private:
  std::filesystem::path _file;
  std::map<std::string, std::deque<Footprint>> _footprints;
};

}  // namespace vexmo::walks
