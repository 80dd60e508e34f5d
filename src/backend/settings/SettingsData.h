#pragma once

#include "connector/records/Settings.h"

namespace vexmo::backend {

struct SettingsPropertyData {
  std::string Key;
  std::string Value;  // mostly JSON

  template <class T>
  T GetValue() const {
    return FromText<T>(Value, Key);
  }

  static constexpr auto Fields() {
    return FieldTable(Field("_key", &SettingsPropertyData::Key), Field("_value", &SettingsPropertyData::Value));
  }
};

struct BannerCampaignData {
  std::string ForeignKey;
  std::string Name;
  int Frequency = 0;
  std::string Config;

  static constexpr auto Fields() {
    using D = BannerCampaignData;
    return FieldTable(Field("_foreignKey", &D::ForeignKey), Field("_name", &D::Name),
                      Field("_frequency", &D::Frequency), Field("_config", &D::Config));
  }
};

// What the server last said of the game's settings, as it is kept on the device.
struct SettingsData {
  std::vector<SettingsPropertyData> Properties;
  int64_t Timestamp = 0;  // the server's clock at its answer
  double MainRefreshTime = 0;
  double ChatRefreshTime = 0;
  std::string AdConfig;
  std::vector<BannerCampaignData> BannerCampaigns;

  bool HasProperties() const { return !Properties.empty(); }
  const SettingsPropertyData* GetSetting(std::string_view key) const;
  void Set(const connector::Settings& answer);  // a list that it lacks stays as it was

  static constexpr auto Fields() {
    using D = SettingsData;
    return FieldTable(Field("_properties", &D::Properties), Field("_timestamp", &D::Timestamp),
                      Field("_mainRefreshTime", &D::MainRefreshTime), Field("_chatRefreshTime", &D::ChatRefreshTime),
                      Field("_adConfig", &D::AdConfig), Field("_bannerCampaigns", &D::BannerCampaigns));
  }
};

}  // namespace vexmo::backend
