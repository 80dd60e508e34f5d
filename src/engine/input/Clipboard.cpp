/*
 * Reads and writes the clipboard through SDL when there is a window, and otherwise through a
 * process-wide string.
 */
#include "engine/input/Clipboard.h"

#include <SDL_clipboard.h>

#include "engine/core/ProcessWide.h"
#include "engine/screen/Screen.h"

namespace vexmo {

namespace {
struct Kept {
  std::string text;
};
}  // namespace

std::string Clipboard::Text() {
  if (!Screen::HasWindow()) return ProcessWide<Kept>().text;
  // SDL hands over a copy that the caller must free with SDL_free.
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void Clipboard::SetText(const std::string& text) {
  ProcessWide<Kept>().text = text;
  if (Screen::HasWindow()) SDL_SetClipboardText(text.c_str());
}

}  // namespace vexmo
