/*
 * Keeps the player's A/B tests as a persisted asset. ABTestData holds the list and searches it,
 * and ABTestPersistedData passes questions on to it and takes in new lists from the server.
 */
#pragma once

#include "backend/PersistedData.h"
#include "connector/records/Users.h"

namespace vexmo::backend {

struct ABTestEntryData {
  std::string Data;
  std::string Group;  // the one that the player is in
  std::string Name;

  static constexpr auto Fields() {
    return FieldTable(Field("_data", &ABTestEntryData::Data), Field("_group", &ABTestEntryData::Group),
                      Field("_name", &ABTestEntryData::Name));
  }
};

// The tests that the player takes part in.
struct ABTestData {
  std::vector<ABTestEntryData> ABTests;

  bool HasTests() const { return !ABTests.empty(); }
  bool ContainsTest(std::string_view name, std::string_view group) const;
  // Replaces the whole list: a test that abTests lacks is gone afterwards.
  void Set(const std::vector<connector::ABTest>& abTests);

  static constexpr auto Fields() { return FieldTable(Field("_abTests", &ABTestData::ABTests)); }
};

class ABTestPersistedData : public VantorPersistedData<ABTestData> {
 public:
  // With nothing set yet, this asks newly created data, which has no tests, and gives false.
  bool HasTests() { return GetOrCreateNew()->HasTests(); }
  bool ContainsTest(std::string_view name, std::string_view group) {
    return GetOrCreateNew()->ContainsTest(name, group);
  }

  using VantorPersistedData::Set;
  void Set(const std::vector<connector::ABTest>& abTests);
};

}  // namespace vexmo::backend
