#pragma once

#include "platform/Device.h"

namespace vexmo::questions {

// Marks the right answer for testers. Never in a build for players.
class HighlightCorrectAnswerHelper {
 public:
  static bool HighlightCorrectAnswer() { return ProcessWide<Flag>().isOn && platform::Device::Get().IsDebugBuild(); }
  static void SetHighlightCorrectAnswer(bool isOn) { ProcessWide<Flag>().isOn = isOn; }

 private:
  struct Flag {
    bool isOn = false;
  };
};

}  // namespace vexmo::questions
