#pragma once

#include "backend/settings/SettingsPersistedData.h"

namespace vexmo::backend {

// One client property as a data asset. It stays as it was first read, whatever the server says later.
template <class T>
class Setting : public DataAsset {
 public:
  const T* Get() {
    if (!_setting)
      if (const auto* property = _settingsData->IsSet() ? _settingsData->Get()->GetSetting(_key) : nullptr)
        _setting = property->GetValue<std::optional<T>>();
    return _setting ? &*_setting : nullptr;
  }
  T Get(T fallback) { return Get() ? *Get() : std::move(fallback); }

  static constexpr auto Fields() {
    return FieldTable(Field("key", &Setting::_key), Field("settingsData", &Setting::_settingsData));
  }

 private:
  std::string _key;
  Ref<SettingsPersistedData> _settingsData;
  std::optional<T> _setting;
};

}  // namespace vexmo::backend
