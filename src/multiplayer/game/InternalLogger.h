#pragma once

#include <exception>
#include <string>

namespace vexmo::multiplayer {

// Log lines with a tag; errors also go to the crash reports.
class InternalLogger {
 public:
  explicit InternalLogger(std::string tag) : _tag(std::move(tag)) {}

  void LogInternal(const std::string& message) const;
  void LogErrorInternal(const std::string& message) const;
  void LogErrorInternal(const std::exception& error) const;

 private:
  std::string _tag;
};

}  // namespace vexmo::multiplayer
