/*
 * Holds the settings that the server sends and the request that fetches them. A caller looks a
 * property up by key and then has it turn its text into a bool or another type; until then the
 * text is kept as it came, so a bad value shows when it is read.
 */
#pragma once

#include "connector/records/Users.h"

namespace vexmo::connector {

// What the server tells every client: properties by name, mostly JSON inside a text.
struct Settings : Response {
  struct SettingProperty {
    std::string key;
    OptionalText value;

    bool ToBool() const;  // throws std::invalid_argument unless it says true or false
    // Without a value the result is T{}, such as 0 for an int, so a missing number looks like a
    // real 0; look at value itself where that matters.
    template <class T>
    T GetValue() const {
      return value ? FromText<T>(*value, key) : T{};
    }

    static constexpr auto Fields() {
      return FieldTable(Field("key", &SettingProperty::key), Field("value", &SettingProperty::value));
    }
  };

  struct BannerCampaign {
    std::string foreignKey;
    std::string name;
    int frequency = 0;
    OptionalText config;

    static constexpr auto Fields() {
      using R = BannerCampaign;
      return FieldTable(Field("foreignKey", &R::foreignKey), Field("name", &R::name), Field("frequency", &R::frequency),
                        Field("config", &R::config));
    }
  };

  SingleOrArray<SettingProperty> properties;
  int64_t timestamp = 0;  // the server's clock
  double mainRefreshTime = 0;
  double chatRefreshTime = 0;
  OptionalText adConfig;
  SingleOrArray<BannerCampaign> bannerCampaigns;

  // Gives null for an unknown key, so check before calling ToBool or GetValue. The pointer leads
  // into this object's list and must not be used after the Settings or its properties are replaced
  // or destroyed.
  const SettingProperty* GetProperty(std::string_view key) const;

  static constexpr auto Fields() {
    using R = Settings;
    return ExtendFields<Response>(Field("properties", &R::properties), Field("timestamp", &R::timestamp),
                                  Field("mainRefreshTime", &R::mainRefreshTime),
                                  Field("chatRefreshTime", &R::chatRefreshTime), Field("adConfig", &R::adConfig),
                                  Field("bannerCampaigns", &R::bannerCampaigns));
  }
};

struct RequestSettings : Request<Settings> {
  OptionalText adConfigId;
  // Held by value and not optional, so a user is part of the request even when the caller fills in
  // nothing.
  SessionUser user;

  static constexpr APIAttribute Attribute{.uri = "game/common/settings",
                                          .description = "Gets the settings from the server."};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("adConfigId", &RequestSettings::adConfigId),
                                 Field("user", &RequestSettings::user));
  }
};

}  // namespace vexmo::connector
