#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"

namespace vexmo::services {

// The texts of assets/texts: LANGUAGE.json, and the same in the folder of each feature. What a language lacks is
// English.
class Localisation {
 public:
  static constexpr std::string_view Fallback = "British";
  static constexpr std::string_view MissingMark = "<!-Missing";  // stands in the text of a term that nobody wrote

  static bool HasLanguage(const std::string& language);
  static const std::string& CurrentLanguage();
  static void SetCurrentLanguage(const std::string& language);
  static Event<>& LanguageChanged();

  // As written, with its placeholders.
  static std::string Text(std::string_view term);
  static bool HasText(std::string_view term);
};

}  // namespace vexmo::services
