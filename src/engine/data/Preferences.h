#pragma once

#include <string>

namespace vexmo {

// Small settings that the device keeps by name. One that is missing or of another type reads as the fallback.
class Preferences {
 public:
  static std::string GetText(const std::string& name, const std::string& fallback = "");
  static int GetInt(const std::string& name, int fallback = 0);

  static void SetText(const std::string& name, const std::string& value);
  static void SetInt(const std::string& name, int value);

  static bool Has(const std::string& name);
  static void Delete(const std::string& name);
  static void DeleteAll();
};

}  // namespace vexmo
