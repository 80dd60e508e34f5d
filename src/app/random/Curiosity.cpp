/*
 * Weighs touchable things by how promising they still are. See notes what is in view and credits
 * the last try with what it newly uncovered, WeightsOf turns interest into weights, and Try counts
 * an attempt. See belongs between two tries, since Try keeps the set See filled as the "before" of
 * the next comparison.
 */
#include "app/random/Curiosity.h"

namespace vexmo::app {

void Curiosity::See(const std::vector<Touchable>& touchables) {
  constexpr double keptPerTap = 0.85;
  _inSight.clear();
  for (const Touchable& each : touchables) {
    _inSight.insert(each.path);
    if (_last && !_inSightAtLastTry.contains(each.path))
      _last->interestBehind = std::max(_last->interestBehind, keptPerTap * InterestIn(each.path));
  }
}

// The rows of a list share a path, and so its weight.
std::vector<double> Curiosity::WeightsOf(const std::vector<Touchable>& touchables) const {
  std::unordered_map<std::string_view, int> namesakes;
  for (const Touchable& each : touchables) ++namesakes[each.path];
  std::vector<double> weights;
  // Cubing favours the promising: interest 0.5 weighs 0.125 against 1. Four rows of interest 1 on
  // one path get 0.5 each.
  for (const Touchable& each : touchables)
    weights.push_back(std::pow(InterestIn(each.path), 3) / std::sqrt(namesakes[each.path]));
  return weights;
}

void Curiosity::Try(const Touchable& touchable) {
  _last = &_byPath[touchable.path];
  *_last = {.tries = _last->tries + 1};
  _inSightAtLastTry = _inSight;
}

double Curiosity::InterestIn(const std::string& path) const {
  const auto known = _byPath.find(path);
  if (known == _byPath.end()) return 1;
  // Three tries give 1/sqrt(4) = 0.5, unless what lies behind the path is worth more.
  return std::max(1 / std::sqrt(1.0 + known->second.tries), known->second.interestBehind);
}

}  // namespace vexmo::app
