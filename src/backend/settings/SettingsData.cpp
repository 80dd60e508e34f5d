/*
 * Looks up a property by its exact key and takes over a server answer, replacing the plain values
 * but only those lists that the answer carries.
 */
#include "backend/settings/SettingsData.h"

namespace vexmo::backend {

const SettingsPropertyData* SettingsData::GetSetting(std::string_view key) const {
  const auto found = std::find_if(Properties.begin(), Properties.end(),
                                  [&](const SettingsPropertyData& each) { return each.Key == key; });
  // The pointer goes into Properties, so it holds only until the next Set clears and refills that
  // vector.
  return found == Properties.end() ? nullptr : &*found;
}

void SettingsData::Set(const connector::Settings& answer) {
  Timestamp = answer.timestamp;
  MainRefreshTime = answer.mainRefreshTime;
  ChatRefreshTime = answer.chatRefreshTime;
  AdConfig = answer.adConfig.value_or("");
  // A list that is present but empty still clears the stored one.
  if (answer.properties) {
    Properties.clear();
    for (const auto& each : *answer.properties) Properties.push_back({each.key, each.value.value_or("")});
  }
  if (answer.bannerCampaigns) {
    BannerCampaigns.clear();
    for (const auto& each : *answer.bannerCampaigns)
      BannerCampaigns.push_back({each.foreignKey, each.name, each.frequency, each.config.value_or("")});
  }
}

}  // namespace vexmo::backend
