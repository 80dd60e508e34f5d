#pragma once

#include <exception>
#include <string_view>

#include "engine/core/Log.h"

namespace vexmo::services {

// Where a part writes its lines that is given its log from outside.
class ILogHandler {
 public:
  virtual ~ILogHandler() = default;
  virtual void LogFormat(LogLevel level, std::string_view text) = 0;
  virtual void LogException(const std::exception& error) = 0;
};

class DebugLogHandler : public ILogHandler {
 public:
  void LogFormat(LogLevel level, std::string_view text) override { Log::Write(level, text); }
  void LogException(const std::exception& error) override { Log::Error(error.what()); }
};

}  // namespace vexmo::services
