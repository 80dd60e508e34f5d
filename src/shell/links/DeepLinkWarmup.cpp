#include "platform/AppLinks.h"
#include "shell/links/DeepLinkingService.h"

namespace vexmo::shell {

namespace {

// Hands over the links that the system opens the game by, from before the first login.
class DeepLinkWarmup : public Component {
 public:
  void Awake() override {
    platform::AppLinks::Get().Activated.Add({&DeepLinkingService::Instance(), &DeepLinkingService::OnDeferredDeeplink});
  }
};

}  // namespace

const Register<DeepLinkWarmup> registered;

}  // namespace vexmo::shell
