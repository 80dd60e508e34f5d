#pragma once

#include <string_view>
#include <vector>

#include "engine/data/Json.h"

namespace vexmo::tracking::typed {

enum class GameOpponentType { Bot, User };
enum class AdClass { Banners, Interstitials, Offerwalls, Videos };

enum class ValueType { Text, Bool, Int, Float, Long, Decimal, Double, Guid, Timestamp, Enumeration };
enum class NullRule { OmittedWhenNull, AlwaysWritten };

struct RecordProperty {
  std::string_view key;
  ValueType type;
  NullRule nullRule = NullRule::OmittedWhenNull;
};

// The schema of one standard event.
struct StandardRecord {
  std::string_view name;                   // the event's, in capitalised words
  std::vector<RecordProperty> properties;  // sorted by key

  // The record that holds these values, and nothing or zero for the rest.
  Json Write(const Json& values = Json::object()) const;
};

const std::vector<StandardRecord>& StandardRecords();

}  // namespace vexmo::tracking::typed
