/*
 * Joins two parameter lists in order; each key is checked against the growing result, so a repeat
 * within the second throws too.
 */
#include "multiplayer/client/RoomParameters.h"

namespace vexmo::multiplayer {

ParameterList JoinParameters(ParameterList first, const ParameterList& more) {
  for (const auto& parameter : more) {
    if (std::ranges::count(first, parameter.key, &connector::KeyValue::key) > 0)
      throw std::invalid_argument("the parameter " + parameter.key + " is given twice");
    first.push_back(parameter);
  }
  return first;
}

}  // namespace vexmo::multiplayer
