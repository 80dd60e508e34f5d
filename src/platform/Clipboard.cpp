#include "platform/Clipboard.h"

#include <SDL.h>

namespace vexmo::platform {

namespace {
class DesktopClipboard : public Clipboard {
 public:
  std::string Text() override {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return _text;
    char* text = SDL_GetClipboardText();
    const std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
  }

  void SetText(const std::string& text) override {
    _text = text;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
  }

 private:
  std::string _text;  // a game without a window keeps it to itself
};
}  // namespace

std::unique_ptr<Clipboard> Clipboard::Make() { return std::make_unique<DesktopClipboard>(); }

}  // namespace vexmo::platform
