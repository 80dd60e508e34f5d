#pragma once

#include <concepts>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Numbers.h"
#include "engine/data/Fields.h"

namespace vexmo::connector {

// One variable of an analytics event.
struct KeyValue {
  std::string key;
  std::optional<std::string> value;

  static constexpr auto Fields() { return FieldTable(Field("key", &KeyValue::key), Field("value", &KeyValue::value)); }
};

// The same in every language: "True", 0.5.
template <class Value>
std::optional<std::string> TrackText(const Value& value) {
  if constexpr (Is<std::optional, Value>) {
    return value ? TrackText(*value) : std::nullopt;
  } else if constexpr (std::is_same_v<Value, std::nullopt_t>) {
    return std::nullopt;
  } else if constexpr (std::is_same_v<Value, bool>) {
    return value ? "True" : "False";
  } else if constexpr (std::floating_point<Value>) {
    return NumberText(value);
  } else if constexpr (std::integral<Value>) {
    return std::to_string(value);
  } else {
    return std::string(value);
  }
}

// The variables of one event, in the order of their adding.
class TrackVars {
 public:
  // Throws std::invalid_argument for a key that is there already.
  template <class Value>
  TrackVars& Add(std::string key, const Value& value) {
    Insert({std::move(key), TrackText(value)});
    return *this;
  }
  const std::vector<KeyValue>& BackingMap() const { return _variables; }

 private:
  void Insert(KeyValue variable);

  std::vector<KeyValue> _variables;
};

// A variable that goes with every request, read when one is queued.
struct GlobalTrackVar {
  std::string key;
  std::function<std::optional<std::string>()> value;
};

}  // namespace vexmo::connector
