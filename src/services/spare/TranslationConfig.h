#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::services {

struct LocaleData {
  std::string Locale;
  std::vector<std::string> Messages;

  static constexpr auto Fields() {
    return FieldTable(Field("Locale", &LocaleData::Locale), Field("Messages", &LocaleData::Messages));
  }
};

// Texts that come with a configuration, in several locales.
struct TranslationConfig {
  std::optional<std::vector<LocaleData>> localeData;

  // In the content locale; none when that has no texts. Throws std::out_of_range when it has too few.
  std::optional<std::string> GetMessage(int index) const;

  static constexpr auto Fields() { return FieldTable(Field("localeData", &TranslationConfig::localeData)); }
};

}  // namespace vexmo::services
