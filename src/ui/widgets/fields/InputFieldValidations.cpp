/*
 * Decides whether typed text is acceptable. Five of the six rules share one test, which refuses
 * blanks and checks the length against two bounds; two of those also refuse guest names, and email
 * has a check of its own.
 */
#include "ui/widgets/fields/InputFieldValidations.h"

#include "engine/core/Culture.h"
#include "engine/core/Strings.h"
#include "services/extensions/StringExtensions.h"

namespace vexmo::ui {

namespace {

bool HasLength(const std::string& text, size_t from, size_t to) {
  // Counted in UTF-16 units, so most emoji count as two.
  const size_t length = Utf16Length(text);
  return !IsBlank(text) && length >= from && length <= to;
}

// Names that the server gives to those who have none.
bool IsGuestName(const std::string& text) {
  // Only as many leading units as this has are compared, so guest#42 counts as a guest name.
  constexpr std::string_view guest = "guest#";
  return Culture::Compare(Utf16Prefix(text, guest.size()), guest) == 0;
}

}  // namespace

bool InputFieldValidations::UsernameSearchValidation(const std::string& text) { return HasLength(text, 1, 100); }

bool InputFieldValidations::UsernameValidation(const std::string& text) {
  return HasLength(text, 3, 16) && !IsGuestName(text);
}

bool InputFieldValidations::LegacyUsernameValidation(const std::string& text) {
  return HasLength(text, 1, 100) && !IsGuestName(text);
}

bool InputFieldValidations::ChatMessageValidation(const std::string& text) { return HasLength(text, 1, 250); }

// Text never has more UTF-16 units than bytes, so this upper bound sets no limit.
bool InputFieldValidations::PasswordValidation(const std::string& text) { return HasLength(text, 3, text.size()); }

bool InputFieldValidations::EmailValidation(const std::string& text) { return services::IsValidEmail(text); }

}  // namespace vexmo::ui
