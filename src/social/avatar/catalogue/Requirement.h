#pragma once

#include "engine/data/Fields.h"

namespace vexmo::social {

enum class Condition { Free = 0, ArenaLevel = 2, UnlockManager = 4 };
constexpr auto Enumerators(Condition) {
  return std::to_array<std::pair<std::string_view, Condition>>(
      {{"Free", Condition::Free}, {"ArenaLevel", Condition::ArenaLevel}, {"UnlockManager", Condition::UnlockManager}});
}

struct ConditionData {
  std::string key;
  std::string value;

  static constexpr auto Fields() {
    return FieldTable(Field("key", &ConditionData::key), Field("value", &ConditionData::value));
  }
};

// What the local player needs in order to wear an avatar item, a colour or a theme.
struct Requirement {
  Condition condition = Condition::Free;
  std::vector<ConditionData> data;

  std::optional<int> ArenaLevel() const;           // the party level that it names
  std::optional<std::string> ProductName() const;  // the feature of the progression that it names

  // One that lacks its data is never met.
  static bool MeetRequirement(const Requirement& requirement);
  static bool MeetRequirements(const std::vector<Requirement>& requirements);
  static bool MeetRequirements(const std::vector<Requirement>& requirements, Condition condition);
  static bool HasRequirement(const std::vector<Requirement>& requirements, Condition condition);

  static constexpr auto Fields() {
    return FieldTable(Field("condition", &Requirement::condition), Field("data", &Requirement::data));
  }
};

}  // namespace vexmo::social
