#pragma once

#include <string>

namespace vexmo::ui {

// A popup with one button, whose answer nobody waits for. Nothing happens while there is no view system.
void ShowInformation(const std::string& header, const std::string& body, const std::string& picture = {});

// A few words that come down from the top, cover nothing and go by themselves: for all that is told late, when the
// player may be doing something else. One line goes sooner.
void ShowNotice(const std::string& text, bool isOneLine = false);
// The same as soon as the game is in sight: what an earlier run has left is answered before.
void ShowNoticeInGame(std::string text);

}  // namespace vexmo::ui
