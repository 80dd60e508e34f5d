#pragma once

#include "backend/VantorMethods.h"
#include "backend/settings/SettingsPersistedData.h"
#include "engine/core/TimeSpan.h"

namespace vexmo::backend {

// Keeps the server's settings fresh: fetches them after a login, and when the player comes back after a while.
class CommonMethods : public VantorMethods {
 public:
  Event<const backend::SettingsData&> OnSettingsUpdated;

  Promise<connector::Settings> RequestGetSettings();
  SettingsPersistedData& SettingsData() const { return *_settingsData; }
  std::optional<TimeSpan> SettingsAge() const;  // none before the first answer in this run
  int64_t Timestamp() const;                    // the server's clock at its last answer, in milliseconds

  void Init(const VantorMethodsParams& params) override;
  void OnLogin(const LoginResult&) override { RequestGetSettings(); }
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() {
    return FieldTable(Field("settingsData", &CommonMethods::_settingsData),
                      Field("settingsRefreshIntervalMinutes", &CommonMethods::_settingsRefreshIntervalMinutes));
  }

 protected:
  void TryRefreshData() override;

 private:
  void OnSettingsDataUpdated(const backend::SettingsData& data) { OnSettingsUpdated(data); }

  Ref<SettingsPersistedData> _settingsData;
  int _settingsRefreshIntervalMinutes = 30;
  std::optional<double> _settingsLastRequestedTime;
};

}  // namespace vexmo::backend
