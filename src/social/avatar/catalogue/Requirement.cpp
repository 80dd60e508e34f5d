/*
 * Decides whether the local player meets the conditions of a cosmetic. A condition carries its
 * operands as key and value strings, which are looked up here and compared with the party level,
 * or with unlocked features and owned products. The list checks build on the check of a single
 * requirement, so an empty list is met.
 */
#include "social/avatar/catalogue/Requirement.h"

#include "account/state/PersistedState.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/levels/UnlockManager.h"
#include "engine/core/Numbers.h"
#include "party/model/PartyProgressionManager.h"

namespace vexmo::social {

namespace {

std::optional<std::string> ValueOf(const std::vector<ConditionData>& data, std::string_view key) {
  const auto found = std::ranges::find(data, key, &ConditionData::key);
  // With duplicate keys the first entry wins.
  return found == data.end() ? std::nullopt : std::optional(found->value);
}

int PartyLevel() { return party::PartyProgressionManager::Instance().GetMainProgressionData().Level; }

// By a level, or bought.
bool IsFeatureUnlocked(const std::string& name) {
  return economy::UnlockManager::IsFeatureUnlocked(name) ||
         economy::CurrencyMethods::Instance().GetProductsOwned(std::vector{name}) > 0;
}

}  // namespace

std::optional<int> Requirement::ArenaLevel() const { return ParseInteger(ValueOf(data, "ArenaLevel").value_or("")); }
std::optional<std::string> Requirement::ProductName() const { return ValueOf(data, "productName"); }

bool Requirement::MeetRequirement(const Requirement& requirement) {
  switch (requirement.condition) {
    case Condition::ArenaLevel: {
      const auto level = requirement.ArenaLevel();
      // A level of 10 is met from party level 10 on; without a number the answer is no, whatever
      // the party level.
      return level && PartyLevel() >= *level;
    }
    case Condition::UnlockManager: {
      const auto feature = requirement.ProductName();
      return feature && IsFeatureUnlocked(*feature);
    }
    default:
      // Free asks for nothing, and so does a value that has no case above.
      return true;
  }
}

bool Requirement::MeetRequirements(const std::vector<Requirement>& requirements) {
  return std::ranges::all_of(requirements, MeetRequirement);
}

bool Requirement::MeetRequirements(const std::vector<Requirement>& requirements, Condition condition) {
  // Entries of other conditions count as met, so a list without this condition gives true.
  // HasRequirement tells that case apart.
  return std::ranges::all_of(
      requirements, [&](const Requirement& each) { return each.condition != condition || MeetRequirement(each); });
}

bool Requirement::HasRequirement(const std::vector<Requirement>& requirements, Condition condition) {
  return std::ranges::count(requirements, condition, &Requirement::condition) > 0;
}

}  // namespace vexmo::social
