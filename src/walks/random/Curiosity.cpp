/*
 * Weighs controls by how little their kind has been tried and by what lies behind them. See
 * credits the last try with the kinds that it brought into sight, so it must run before the next
 * WeightsOf and Try.
 */
#include "walks/random/Curiosity.h"

namespace vexmo::walks {

void Curiosity::See(const std::vector<Touchable>& touchables) {
  // An untried kind lends 0.85 to the control that revealed it, and 0.72 to the one that leads
  // there.
  constexpr double keptPerTap = 0.85;
  _inSight.clear();
  for (const Touchable& each : touchables) {
    _inSight.insert(each.kind);
    if (_last && !_inSightAtLastTry.contains(each.kind))
      _last->interestBehind = std::max(_last->interestBehind, keptPerTap * InterestIn(each.kind));
  }
}

// The rows of a list are of one kind, and share its weight.
std::vector<double> Curiosity::WeightsOf(const std::vector<Touchable>& touchables) const {
  std::unordered_map<std::string_view, int> namesakes;
  for (const Touchable& each : touchables) ++namesakes[each.kind];
  std::vector<double> weights;
  // Three tries bring the interest down to 0.5 and the weight to 0.125; four rows of a new kind
  // weigh 0.5 each.
  for (const Touchable& each : touchables)
    weights.push_back(std::pow(InterestIn(each.kind), 3) / std::sqrt(namesakes[each.kind]));
  return weights;
}

void Curiosity::Try(const Touchable& touchable) {
  _last = &_byKind[touchable.kind];
  *_last = {.tries = _last->tries + 1};
  _inSightAtLastTry = _inSight;
}

double Curiosity::InterestIn(const std::string& kind) const {
  const auto known = _byKind.find(kind);
  if (known == _byKind.end()) return 1;
  return std::max(1 / std::sqrt(1.0 + known->second.tries), known->second.interestBehind);
}

}  // namespace vexmo::walks
