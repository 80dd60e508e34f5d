#include "platform/ShareSheet.h"

#include "platform/Clipboard.h"
#include "platform/Desktop.h"

namespace vexmo::platform {

namespace {
// A desktop has no such sheet: everything goes to the clipboard, ready to be pasted anywhere.
class ClipboardSheet : public ShareSheet {
 public:
  Promise<ShareResult> Share(const SharedContent& content) override {
    std::string shared;
    for (const std::string& part : {content.text, content.link, content.file.string()})
      if (!part.empty()) shared += (shared.empty() ? "" : "\n") + part;
    Clipboard::Get().SetText(shared);
    ShowNotice(content.subject, shared);
    return Promise<ShareResult>::Resolved({ShareOutcome::Shared, "Clipboard"});
  }
};
}  // namespace

std::unique_ptr<ShareSheet> ShareSheet::Make() { return std::make_unique<ClipboardSheet>(); }

}  // namespace vexmo::platform
