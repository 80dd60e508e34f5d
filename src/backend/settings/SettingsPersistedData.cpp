/*
 * Reads properties out of the stored settings, giving null or no keys while none are set, and
 * writes a server answer into them through UpdateData.
 */
#include "backend/settings/SettingsPersistedData.h"

namespace vexmo::backend {

const std::string* SettingsPersistedData::TryGetClientPropertyRaw(std::string_view key) {
  const auto* property = IsSet() ? Get()->GetSetting(key) : nullptr;
  // This points into the stored record, so copy the text if it must outlast the next Set.
  return property ? &property->Value : nullptr;
}

std::vector<std::string> SettingsPersistedData::PropertyKeys() {
  std::vector<std::string> keys;
  if (IsSet())
    for (const auto& property : Get()->Properties) keys.push_back(property.Key);
  return keys;
}

void SettingsPersistedData::Set(const connector::Settings& answer) {
  UpdateData([&](SettingsData& data) { data.Set(answer); });
}

const Register<SettingsPersistedData> registered;

}  // namespace vexmo::backend
