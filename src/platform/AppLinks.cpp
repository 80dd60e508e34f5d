/*
 * Looks for a link in a device file again and again, and opens what it finds. DynamicLinks gets
 * each link first, and Activated is raised for those it doesn't take.
 */
#include "platform/AppLinks.h"

#include "engine/core/DelayedCall.h"
#include "engine/core/Strings.h"
#include "platform/DeviceFiles.h"
#include "platform/DynamicLinks.h"

namespace vexmo::platform {

namespace {
class DesktopLinks : public AppLinks {
 public:
  DesktopLinks() { DelayedCall::Every(1, 1, {this, &DesktopLinks::LookForFile}); }

  void Open(const std::string& link) override {
    if (!DynamicLinks::Get().Open(link)) Activated(link);
  }

 private:
  void LookForFile() {
    const std::string link(Trim(ReadDeviceFile("link")));
    if (link.empty()) return;
    // Emptied before opening, so that the next look doesn't find the same link.
    WriteDeviceFile("link", "");
    Open(link);
  }
};
}  // namespace

std::unique_ptr<AppLinks> AppLinks::Make() { return std::make_unique<DesktopLinks>(); }

}  // namespace vexmo::platform
