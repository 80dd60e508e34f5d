#pragma once

#include <functional>
#include <string>
#include <variant>
#include <vector>

namespace vexmo::shell {

// One row of the debug panel: a button, or a value that is shown and perhaps changed.
struct DebugOption {
  template <class T>
  struct Value {
    std::function<T()> get;
    std::function<void(T)> set = {};  // none for one that is only shown
  };
  using Command = std::function<void()>;

  std::string name;
  std::variant<Command, Value<bool>, Value<int>, Value<std::string>> kind;
  std::string label = {};  // else the name
  bool isCheat = false;    // not offered in a build for players
};

struct DebugCategory {
  std::string name;
  std::vector<DebugOption> options;  // in the order in which they are shown
  bool isCheat = false;
};

}  // namespace vexmo::shell
