/*
 * Finds a property of the settings by its key and reads its text strictly as a bool.
 */
#include "connector/records/Settings.h"

#include "engine/core/Strings.h"

namespace vexmo::connector {

bool Settings::SettingProperty::ToBool() const {
  // A missing value counts as false, but a present one must be one of the two words: " TRUE "
  // gives true, "1" throws.
  if (!value) return false;
  const auto text = Trim(*value);
  if (EqualsIgnoringCase(text, "true")) return true;
  if (EqualsIgnoringCase(text, "false")) return false;
  throw std::invalid_argument(key + " is neither true nor false");
}

const Settings::SettingProperty* Settings::GetProperty(std::string_view key) const {
  const auto& all = properties.Items();
  // Compares case too, and the first of two equal keys wins.
  const auto found = std::find_if(all.begin(), all.end(), [&](const SettingProperty& each) { return each.key == key; });
  return found == all.end() ? nullptr : &*found;
}

}  // namespace vexmo::connector
