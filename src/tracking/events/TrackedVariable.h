#pragma once

#include <optional>
#include <string>

namespace vexmo::tracking {

using NullableText = std::optional<std::string>;

// A variable of an event, checked and turned into text.
struct TrackedVariable {
  std::string key;
  NullableText value;
  bool dataValid = true;
};

}  // namespace vexmo::tracking
