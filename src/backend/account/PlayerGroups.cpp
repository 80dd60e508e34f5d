/*
 * Fills and searches the player's A/B tests and segmentation tags. The persisted types make their
 * changes inside UpdateData, while the plain data types do the actual work.
 */
#include "backend/account/PlayerGroups.h"

#include <algorithm>

namespace vexmo::backend {

namespace {
const RegisterAsset<ABTestPersistedData> registeredTests("ABTestPersistedData");
const RegisterAsset<SegmentationPersistedData> registeredTags("SegmentationPersistedData");
}  // namespace

// Name and group must match in the same entry, with the same case.
bool ABTestData::ContainsTest(std::string_view name, std::string_view group) const {
  return std::any_of(ABTests.begin(), ABTests.end(),
                     [&](const ABTestEntryData& each) { return each.Name == name && each.Group == group; });
}

// Replaces the whole list, so an empty answer leaves the player in no test.
void ABTestData::Set(const std::vector<connector::ABTest>& abTests) {
  ABTests.clear();
  // The names are bound by position, so they must follow the order of the record's fields. A test
  // without data gets empty text.
  for (const auto& [data, group, name] : abTests) ABTests.push_back({data.value_or(""), group, name});
}

void ABTestPersistedData::Set(const std::vector<connector::ABTest>& abTests) {
  UpdateData([&](ABTestData& data) { data.Set(abTests); });
}

bool SegmentationTagData::Contains(std::string_view tag) const {
  return std::find(Tags.begin(), Tags.end(), tag) != Tags.end();
}

bool SegmentationTagData::AnyTagEndsWith(std::string_view tagEnd) const {
  return std::any_of(Tags.begin(), Tags.end(), [&](const std::string& each) { return each.ends_with(tagEnd); });
}

void SegmentationPersistedData::Set(const std::vector<std::string>& tags) {
  UpdateData([&](SegmentationTagData& data) { data.Set(tags); });
}

}  // namespace vexmo::backend
