#pragma once

#include <string>

#include "engine/core/Function.h"

namespace vexmo::ui {

using InputValidation = Function<bool(const std::string& text)>;

// What the game takes for a name, a message, a password. Blanks alone never are.
struct InputFieldValidations {
  static bool UsernameSearchValidation(const std::string& text);
  static bool UsernameValidation(const std::string& text);
  static bool LegacyUsernameValidation(const std::string& text);
  static bool ChatMessageValidation(const std::string& text);
  static bool PasswordValidation(const std::string& text);
  static bool EmailValidation(const std::string& text);
};

}  // namespace vexmo::ui
