/*
 * Builds links that carry their own escaped target, and unpacks them when one reaches the game.
 * Opened links queue up while Received has no listener, and a timer hands them over later.
 */
#include "platform/DynamicLinks.h"

#include "engine/core/DelayedCall.h"
#include "engine/core/Encoding.h"

namespace vexmo::platform {

namespace {
constexpr std::string_view Mark = "?link=";

// No service keeps the targets here, so each link carries its own and works on every device.
class SelfContainedLinks : public DynamicLinks {
 public:
  Promise<ShortLink> CreateShortLink(const DynamicLinkDescription& description) override {
    return Promise<ShortLink>::Resolved({description.prefix + std::string(Mark) + EscapeUrl(description.target), {}});
  }

  bool Open(const std::string& link) override {
    const size_t mark = link.find(Mark);
    if (mark == link.npos) return false;
    _waiting.push_back({UnescapeUrl(link.substr(mark + Mark.size())), LinkMatch::Perfect});
    if (!_delivery.IsPending()) _delivery = DelayedCall::Every(0, 0.5, {this, &SelfContainedLinks::Deliver});
    return true;
  }

 private:
  void Deliver() {
    // Looked at every half second until somebody listens; then the timer ends, and a later Open
    // starts a new one.
    if (Received.IsEmpty()) return;
    _delivery.Cancel();
    // The queue is emptied before the first call, so a listener that opens another link doesn't
    // change the list being walked.
    for (const DynamicLink& link : std::exchange(_waiting, {})) Received(link);
  }

  std::vector<DynamicLink> _waiting;
  DelayedCall _delivery;
};
}  // namespace

std::unique_ptr<DynamicLinks> DynamicLinks::Make() { return std::make_unique<SelfContainedLinks>(); }

}  // namespace vexmo::platform
