/*
 * Tells whether the player is in a given group of a given test, and replaces the stored tests with
 * those of a server answer.
 */
#include "backend/spare/account/ABTestPersistedData.h"

#include <algorithm>

namespace vexmo::backend {

bool ABTestData::ContainsTest(std::string_view name, std::string_view group) const {
  return std::any_of(ABTests.begin(), ABTests.end(),
                     [&](const ABTestEntryData& each) { return each.Name == name && each.Group == group; });
}

void ABTestData::Set(const std::vector<connector::ABTest>& abTests) {
  ABTests.clear();
  // The names bind by position, so they must follow the field order of the connector record.
  // Absent data becomes an empty text.
  for (const auto& [data, group, name] : abTests) ABTests.push_back({data.value_or(""), group, name});
}

void ABTestPersistedData::Set(const std::vector<connector::ABTest>& abTests) {
  UpdateData([&](ABTestData& data) { data.Set(abTests); });
}

const Register<ABTestPersistedData> registered;

}  // namespace vexmo::backend
