/*
 * Gives a parameter an id when it is built without one, and maps a ParameterType to the ValueType
 * beneath it.
 */
#include "tracking/typed/schema/TrackingParameter.h"

#include "tracking/typed/schema/TrackingEvent.h"

namespace vexmo::tracking::typed {

TrackingParameter::TrackingParameter(std::string key, std::string group, std::string uniqueId)
    : UniqueId(std::move(uniqueId)), Key(std::move(key)), Group(std::move(group)) {
  if (UniqueId.empty()) SetUniqueId();
}

void TrackingParameter::SetUniqueId() { UniqueId = MakeUniqueId("param_"); }

ValueType TrackingParameter::GetUnderneathType(typed::ParameterType parameterType) {
  using enum ValueType;
  // Indexed by the enum's number, so the order must match ParameterType: Long is 4, and types[4]
  // is Long. A new member needs an entry here, or the check below throws.
  constexpr ValueType types[] = {Text, Bool, Int, Float, Long, Decimal};
  if (size_t(parameterType) >= std::size(types))
    throw std::out_of_range("ParameterType enum not handled (parameterType)");
  return types[size_t(parameterType)];
}

}  // namespace vexmo::tracking::typed
