#include "connector/Tracks.h"

#include <algorithm>
#include <stdexcept>

namespace vexmo::connector {

void TrackVars::Insert(KeyValue variable) {
  if (std::any_of(_variables.begin(), _variables.end(), [&](const KeyValue& each) { return each.key == variable.key; }))
    throw std::invalid_argument("there is a variable " + variable.key + " already");
  _variables.push_back(std::move(variable));
}

}  // namespace vexmo::connector
