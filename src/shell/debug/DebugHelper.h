/*
 * Declares the log and screenshot sharing. ShareScreenshot is a routine and has to be started by a
 * runner, while ShareLog works at once.
 */
#pragma once

#include "engine/core/LogHistory.h"
#include "engine/core/Routine.h"

namespace vexmo::shell {

class DebugHelper {
 public:
  static constexpr const char* LOG_FILE_NAME = "VKZ_log_json.txt";
  static constexpr const char* SCREENSHOT_FILE_NAME = "VKZ_screenshot.png";

  static std::string HeaderOf(const LogHistory::Entry& entry);  // [W](3)and the message
  static void ShareLog();
  static Routine ShareScreenshot();
};

}  // namespace vexmo::shell
