#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "backend/ClientGeneratedId.h"
#include "engine/core/Enumeration.h"
#include "engine/core/Log.h"
#include "engine/core/Promise.h"

namespace vexmo::backend {

// The device as the game server knows it, and the log lines of the modules.
class Utils {
 public:
  static std::string GetPlatform();
  static std::string GetUserAgent();
  static Promise<std::string> GetAdvertisingId();  // empty when the player allows none, or the store has none
  static ClientGeneratedId GetClientGeneratedId() { return ClientGeneratedId::Unavailable(); }  // on all our platforms

  static void Log(std::string_view tag, std::string_view message) { Log::Information("[{}] {}", tag, message); }
  static void LogWarning(std::string_view tag, std::string_view message) { Log::Warning("[{}] {}", tag, message); }
  static void LogError(std::string_view tag, std::string_view message) { Log::Error("[{}] {}", tag, message); }
};

// The member that travels under this text, or the smallest one for a text that none has.
template <HasEnumerators E>
E ParseEnum(std::string_view text) {
  if (const auto found = FromName<E>(text)) return *found;
  E smallest = Enumerators(E{}).front().second;
  for (const auto& [name, each] : Enumerators(E{})) smallest = std::min(smallest, each);
  return smallest;
}

// The values of a parameter that stands twice are joined by a comma. They keep their percent signs.
std::map<std::string, std::string> GetQueryParameters(std::string_view address);

}  // namespace vexmo::backend
