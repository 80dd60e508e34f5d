#pragma once

#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "walks/random/Touchable.h"

namespace vexmo::walks {

// Draws the player to what it has tried least, and to the controls that have led there: else it would hardly get past
// the first screen of anything.
class Curiosity {
 public:
  void See(const std::vector<Touchable>& touchables);
  std::vector<double> WeightsOf(const std::vector<Touchable>& touchables) const;
  void Try(const Touchable& touchable);
  void LoseTrack() { _last = nullptr; }  // what comes next doesn't follow from the last try

 private:
  struct Acquaintance {
    int tries = 0;
    double interestBehind = 0;  // the greatest among what came into sight after the last try
  };

  double InterestIn(const std::string& kind) const;

  std::unordered_map<std::string, Acquaintance> _byKind;
  Acquaintance* _last = nullptr;
  std::set<std::string> _inSight, _inSightAtLastTry;
};

}  // namespace vexmo::walks
