#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace vexmo::tracking {

struct ParameterWrapper {
  std::string Key;
  std::optional<std::string> Value;  // without one the parameter is left out
};

// The analytics service, usable before it has started. What it held goes out kind by kind.
class AnalyticsWrapper {
 public:
  using Value = std::variant<std::monostate, std::string, int, int64_t, double>;

  static void SetUserId(const std::string& userId);
  static void LogEvent(const std::string& name);
  static void LogEvent(const std::string& name, const std::string& parameterName, const Value& value);
  static void LogEvent(const std::string& name, const std::vector<ParameterWrapper>& parameters);

  static void ListenForInit();

 private:
  static void Init();
};

}  // namespace vexmo::tracking
