#include "platform/Clipboard.h"

#include "engine/input/Clipboard.h"

namespace vexmo::platform {

namespace {
// The one that text fields paste from.
class DesktopClipboard : public Clipboard {
 public:
  std::string Text() override { return vexmo::Clipboard::Text(); }
  void SetText(const std::string& text) override { vexmo::Clipboard::SetText(text); }
};
}  // namespace

std::unique_ptr<Clipboard> Clipboard::Make() { return std::make_unique<DesktopClipboard>(); }

}  // namespace vexmo::platform
