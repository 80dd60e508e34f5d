#pragma once

#include <exception>
#include <string>

#include "platform/Replaceable.h"

namespace vexmo::platform {

// Collects what its makers need when the game fails on somebody's device. On a desktop that is the diary crashes.log.
class CrashReporter : public Replaceable<CrashReporter> {
 public:
  virtual void Log(const std::string& line) = 0;
  virtual void Report(const std::exception_ptr& error) = 0;  // the game goes on
  virtual void SetKey(const std::string& key, const std::string& value) = 0;
  virtual void SetUserId(const std::string& userId) = 0;
  virtual void SetCollection(bool isOn) = 0;  // on at first

  static std::unique_ptr<CrashReporter> Make();
};

}  // namespace vexmo::platform
