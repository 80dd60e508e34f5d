/*
 * Holds the rules by which two values of a statistic become one, and the operator that applies
 * them. GetImpl turns an aggregate type into one of the rule functions, which an entry carries as
 * a pointer. operator+ calls the left entry's rule when both sides have a value, then fills in a
 * missing name or rule, so that a bare change can be added to a named statistic.
 */
#include "backend/statistics/StatisticEntry.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <limits>
#include <stdexcept>
#include <tuple>

#include "engine/core/Clock.h"
#include "engine/core/Numbers.h"

namespace vexmo::backend {

namespace {

using Metadata = std::optional<StatisticMetadata>;

// Signed overflow is undefined in C++, so the sum is made unsigned: 2147483647 plus 1 becomes
// -2147483648.
int WrappingSum(int a, int b) { return int(uint32_t(a) + uint32_t(b)); }

// A new value, with all that both sides have done.
StatisticEntry Combined(const StatisticEntry& left, const StatisticEntry& right, StatisticAggregateTypeImpl rule,
                        int value, Metadata metadata = {}) {
  // The name comes from the left, the time from the later side, and the updates of both are added.
  // Metadata is dropped unless the rule passes some.
  return {left.Name,           rule, value, std::max(left.LastUpdate, right.LastUpdate), left.Updates + right.Updates,
          std::move(metadata), false};
}

StatisticEntry Add(const StatisticEntry& left, const StatisticEntry& right) {
  // The function passes itself as the rule, so the result can be added to again.
  return Combined(left, right, Add, WrappingSum(left.Value, right.Value));
}

StatisticEntry Set(const StatisticEntry& left, const StatisticEntry& right) {
  // The right side must be strictly later to win; at equal times the left value stays.
  StatisticEntry chosen = right.LastUpdate > left.LastUpdate ? right : left;
  // The chosen side may be a bare change without a rule, and its own count of updates leaves out
  // the other side's.
  chosen.AggregateTypeImpl = Set;
  chosen.Updates = left.Updates + right.Updates;
  return chosen;
}

StatisticEntry Max(const StatisticEntry& left, const StatisticEntry& right) {
  // The winner comes back whole, with its own time, updates and metadata. Equal values keep the
  // left one.
  return left.Value < right.Value ? right : left;
}

StatisticEntry Min(const StatisticEntry& left, const StatisticEntry& right) {
  return left.Value > right.Value ? right : left;
}

StatisticEntry Avg(const StatisticEntry& left, const StatisticEntry& right) {
  const double updates = double(left.Updates) + double(right.Updates);
  const double sum = double(left.Updates) * left.Value + double(right.Updates) * right.Value;
  // Each value weighs as much as its updates: 10 from 2 updates and 13 from 1 give 33 / 3 = 11. A
  // half goes to the even number, so 2 and 3 with one update each give 2. Without updates the
  // division is avoided and the result is 0.
  return Combined(left, right, Avg, updates == 0 ? 0 : ToInt(RoundHalfToEven(sum / updates)));
}

// A streak keeps its best run under "max", and under "r" that it began anew.
const std::string* Find(const Metadata& metadata, const std::string& key) {
  if (!metadata) return nullptr;
  const auto found = metadata->find(key);
  return found == metadata->end() ? nullptr : &found->second;
}

bool IsResetState(const Metadata& metadata) {
  const std::string* reset = Find(metadata, "r");
  return reset && *reset == "1";
}

int GetMax(const Metadata& metadata) {
  const std::string* text = Find(metadata, "max");
  // The smallest int can't beat a real value in std::max, so missing metadata doesn't count.
  if (!text) return std::numeric_limits<int>::min();
  if (const auto value = ParseInteger(*text)) return *value;
  throw std::invalid_argument("the best run of a streak is no number: " + *text);
}

StatisticMetadata SetResetState(const Metadata& left, const Metadata& right, bool reset, int newValue) {
  StatisticMetadata state{{"max", std::to_string(std::max({newValue, GetMax(left), GetMax(right)}))}};
  if (reset) state["r"] = "1";
  return state;
}

// A right value of 0 ends the run, and a right side marked as reset replaces it; otherwise the
// values add up. With 4 and a best of 7, adding 1 gives 5, best 7; adding 0 then gives 0 with "r"
// set, best still 7. The mark lets changes be combined beforehand: 0 and a later 3 make a marked
// 3, which turns a run of 4 into 3, not 7.
StatisticEntry Streak(const StatisticEntry& left, const StatisticEntry& right) {
  // At equal times the order of the two is unknown, so a 0 on either side wins.
  const bool isSimultaneous = left.LastUpdate == right.LastUpdate && (left.Value == 0 || right.Value == 0);
  int value = WrappingSum(left.Value, right.Value);
  bool reset = IsResetState(left.Metadata) || left.Value == 0;
  if (right.Value == 0 || isSimultaneous) {
    value = 0;
    reset = true;
  } else if (IsResetState(right.Metadata)) {
    value = right.Value;
    reset = true;
  }
  return Combined(left, right, Streak, value, SetResetState(left.Metadata, right.Metadata, reset, value));
}

}  // namespace

StatisticAggregateTypeImpl GetImpl(StatisticAggregateType type) {
  // The enum value is the index, so this order must match StatisticAggregateType.
  static constexpr std::array rules{Add, Set, Max, Min, Avg, Streak};
  // A negative value becomes huge as size_t and fails this test too.
  if (size_t(type) >= rules.size())
    throw std::invalid_argument("could not find implementation for " + std::to_string(int(type)));
  return rules[size_t(type)];
}

StatisticEntry StatisticEntry::Create(int value, std::optional<StatisticMetadata> metadata) {
  return {.Value = value, .LastUpdate = Clock::UtcNow(), .Updates = 1, .Metadata = std::move(metadata)};
}
// Counts as one update and isn't Null, so adding it to a streak ends the run.
StatisticEntry StatisticEntry::CreateZero(std::optional<StatisticMetadata> metadata) {
  return Create(0, std::move(metadata));
}
StatisticEntry StatisticEntry::CreateOne(std::optional<StatisticMetadata> metadata) {
  return Create(1, std::move(metadata));
}

std::string StatisticEntry::ToString() const {
  std::string pairs;
  if (Metadata)
    for (const auto& [key, value] : *Metadata) pairs += (pairs.empty() ? "" : ";") + key + "=" + value;
  return fmt::format("Name: {}, Value: {}, LastUpdate: {}, Updates: {}, Metadata: {})}}", Name ? Name->ToString() : "",
                     Value, LastUpdate.ToString(), Updates, Metadata ? pairs : "null");
}

bool operator==(const StatisticEntry& a, const StatisticEntry& b) {
  const auto compared = [](const StatisticEntry& entry) {
    // Rules are equal when they are the same function. Null takes no part in the comparison.
    return std::tie(entry.Name, entry.AggregateTypeImpl, entry.Value, entry.LastUpdate, entry.Updates, entry.Metadata);
  };
  return compared(a) == compared(b);
}

StatisticEntry operator+(const StatisticEntry& left, const StatisticEntry& right) {
  // A rule is needed only when both sides have a value.
  if (!left.Null && !right.Null && !left.AggregateTypeImpl)
    throw std::logic_error("there is no rule to add up " + left.ToString());
  // An empty side yields the other one unchanged, without calling a rule.
  StatisticEntry sum = left.Null ? right : right.Null ? left : left.AggregateTypeImpl(left, right);
  if (!sum.Name) sum.Name = left.Name ? left.Name : right.Name;
  if (!sum.AggregateTypeImpl)
    sum.AggregateTypeImpl = left.AggregateTypeImpl ? left.AggregateTypeImpl : right.AggregateTypeImpl;
  return sum;
}

}  // namespace vexmo::backend
