#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/core/Log.h"

namespace vexmo {

// The latest lines of the log, for the debug panel. A line that repeats the one before it is counted.
class LogHistory {
 public:
  struct Entry {
    LogLevel level;
    std::string message;
    int count = 1;
    std::vector<void*> calls = {};  // of an error

    std::string StackTrace() const;
  };

  static void Add(LogLevel level, const std::string& message);
  static const std::deque<Entry>& Entries();
};

}  // namespace vexmo
