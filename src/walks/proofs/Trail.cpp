/*
 * Keeps footprints in a text file, one a line, which the constructor reads whole and Leave appends
 * to. Prints of one place queue up, so a step played repeatedly gets them back in the order they
 * were left.
 */
#include "walks/proofs/Trail.h"

#include <fstream>
#include <iomanip>

namespace vexmo::walks {

Trail::Trail(std::filesystem::path file) : _file(std::move(file)) {
  std::ifstream lines(_file);
  std::string place;
  // Quoted, because a place contains spaces.
  for (Footprint print; lines >> std::quoted(place) >> print.seconds >> print.finger.x >> print.finger.y;)
    _footprints[place].push_back(print);
}

void Trail::Leave(const std::string& place, const Footprint& footprint) const {
  std::ofstream(_file, std::ios::app) << std::quoted(place) << ' ' << footprint.seconds << ' ' << footprint.finger.x
                                      << ' ' << footprint.finger.y << '\n';
}

std::optional<Trail::Footprint> Trail::Follow(const std::string& place) {
  auto& left = _footprints[place];
  if (left.empty()) return {};
  const Footprint next = left.front();
  left.pop_front();
  return next;
}

}  // namespace vexmo::walks
