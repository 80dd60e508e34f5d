#pragma once

#include "tracking/typed/Assertions.h"
#include "tracking/typed/schema/StandardRecords.h"

namespace vexmo::tracking::typed {

enum class ParameterType { String, Bool, Int, Float, Long, Decimal };

// The definition of a variable, shared by all events that carry it.
struct TrackingParameter {
  std::string UniqueId;
  std::string Key;
  typed::ParameterType ParameterType = typed::ParameterType::String;
  bool IsInterfaceParameter = false;  // it comes from the parameter source, not from the caller
  // The list that fits the type counts.
  std::vector<typed::StringAssertions> StringAssertions;
  std::vector<typed::BoolAssertions> BoolAssertions;
  std::vector<typed::IntAssertions> IntAssertions;
  std::vector<typed::FloatAssertions> FloatAssertions;
  std::vector<typed::LongAssertions> LongAssertions;
  std::vector<typed::DecimalAssertions> DecimalAssertions;
  std::string ParameterTooltip;
  std::string Group;

  TrackingParameter() = default;
  TrackingParameter(std::string key, std::string group, std::string uniqueId = {});  // a new id for none

  void SetUniqueId();
  static ValueType GetUnderneathType(typed::ParameterType parameterType);  // throws std::out_of_range

  static constexpr auto Fields() {
    using P = TrackingParameter;
    return FieldTable(Field("UniqueId", &P::UniqueId), Field("Key", &P::Key), Field("ParameterType", &P::ParameterType),
                      Renamed("IsInterfaceParameter", "IsCustom", &P::IsInterfaceParameter),
                      Field("StringAssertions", &P::StringAssertions), Field("BoolAssertions", &P::BoolAssertions),
                      Field("IntAssertions", &P::IntAssertions), Field("FloatAssertions", &P::FloatAssertions),
                      Field("LongAssertions", &P::LongAssertions), Field("DecimalAssertions", &P::DecimalAssertions),
                      Field("ParameterTooltip", &P::ParameterTooltip), Field("Group", &P::Group));
  }
};

}  // namespace vexmo::tracking::typed
