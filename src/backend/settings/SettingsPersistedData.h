#pragma once

#include "backend/PersistedData.h"
#include "backend/settings/SettingsData.h"
#include "engine/core/Log.h"

namespace vexmo::backend {

// The server's settings on this device. Features read their configuration here by its key, a fresh record every time.
class SettingsPersistedData : public VantorPersistedData<SettingsData> {
 public:
  // None when the server says nothing of it, or nothing that can be read.
  template <class T>
  std::optional<T> GetClientProperty(std::string_view key) {
    std::optional<T> value;
    if (const std::string* text = TryGetClientPropertyRaw(key)) try {
        FromJson(ParseJson(*text, key), value);
      } catch (const std::exception& error) {
        Log::Error("client property {}: {}", key, error.what());
        return std::nullopt;
      }
    return value;
  }
  template <class T>
  T GetClientProperty(std::string_view key, T fallback) {
    return GetClientProperty<T>(key).value_or(std::move(fallback));
  }
  const std::string* TryGetClientPropertyRaw(std::string_view key);
  bool HasClientProperty(std::string_view key) { return TryGetClientPropertyRaw(key) != nullptr; }
  bool HasProperties() { return IsSet() && Get()->HasProperties(); }
  std::vector<std::string> PropertyKeys();

  using VantorPersistedData::Set;
  void Set(const connector::Settings& answer);
};

}  // namespace vexmo::backend
