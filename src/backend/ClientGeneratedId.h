#pragma once

#include <optional>
#include <string>

#include "engine/data/Fields.h"

namespace vexmo::backend {

// An id that some phones make for the game and keep for it, or why there is none.
struct ClientGeneratedId {
  enum class State { Unavailable, Generated, ReadFromDevice, Error };

  State Status = State::Unavailable;
  std::optional<std::string> Value;
  std::optional<std::string> ErrorMessage;

  ClientGeneratedId(bool isGenerated, const std::string& id, const std::string& error) {
    if (!error.empty()) {
      Status = State::Error;
      ErrorMessage = error;
    } else if (!id.empty()) {
      Status = isGenerated ? State::Generated : State::ReadFromDevice;
      Value = id;
    }
  }
  static ClientGeneratedId Error(const std::string& message) { return {false, "", message}; }
  static ClientGeneratedId Unavailable() { return {false, "", ""}; }
};

// The same as such a phone tells it.
struct ClientGeneratedIdConfig {
  bool Generated = false;
  std::string Value;
  std::string Error;

  static constexpr auto Fields() {
    using C = ClientGeneratedIdConfig;
    return FieldTable(Field("generated", &C::Generated), Field("value", &C::Value), Field("error", &C::Error));
  }
};

}  // namespace vexmo::backend
