#pragma once

#include "engine/core/Function.h"
#include "engine/data/Fields.h"

namespace vexmo::ui {

// What a button of server-written content does: a verb and what it is done with.
struct GameActionModel {
  std::string action;
  std::string parameter;

  std::string ToString() const;
  bool Equals(const GameActionModel& other) const { return *this == other; }
  friend bool operator==(const GameActionModel&, const GameActionModel&) = default;

  static constexpr auto Fields() {
    return FieldTable(Field("action", &GameActionModel::action), Field("parameter", &GameActionModel::parameter));
  }
};

class GameActions {
 public:
  static constexpr std::string_view OpenUrl = "open_url";
  static constexpr std::string_view OpenView = "open_view";
  static constexpr std::string_view OpenStore = "open_store";

  // The action as a listener for a button. Nothing happens before it is called.
  static Action<> Execute(const GameActionModel& model);
};

}  // namespace vexmo::ui
