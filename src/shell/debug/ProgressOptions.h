#pragma once

#include "engine/core/Event.h"
#include "shell/debug/DebugOption.h"

namespace vexmo::shell {

// The debug options that move the player through the game's modes and levels. All of them are cheats.
class ProgressOptions {
 public:
  explicit ProgressOptions(Event<const std::string&>& propertyChanged) : _propertyChanged(propertyChanged) {}

  DebugCategory BlasterMode();
  DebugCategory SingleMode();
  static DebugCategory DailyReward();
  static DebugCategory Progression();

 private:
  DebugOption Input(const char* name, int& input);
  void Set(const char* name, int& input, int value);
  void ResetBlasterMode();
  void SetBlasterProgress();
  void LoadSingleMode();
  void SaveSingleMode(int chapters, int levels, int seenChapters, int seenLevels);
  void AdvanceToBossLevel();
  void AdvanceToChapterAndLevel();

  Event<const std::string&>& _propertyChanged;
  int _blasterChapter = 1, _blasterLevel = 1;
  int _chapter = 0, _level = 0, _seenChapter = 0, _seenLevel = 0;
};

}  // namespace vexmo::shell
