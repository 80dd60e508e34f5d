/*
 * Keeps one flag per room id in the preferences.
 */
#pragma once

#include <string>

#include "engine/data/Preferences.h"

namespace vexmo::duel {

// Remembers whose results this device has shown.
class RevealResultHelper {
 public:
  static bool ResultIsRevealed(const std::string& roomId) { return Preferences::GetInt(Key(roomId)) == 1; }
  static void SetResultIsRevealed(const std::string& roomId) { Preferences::SetInt(Key(roomId), 1); }

 private:
  // The prefix is part of the stored keys: changing it loses the marks already made.
  static std::string Key(const std::string& roomId) { return "room_result_revealed_" + roomId; }
};

}  // namespace vexmo::duel
