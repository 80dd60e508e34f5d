#include "platform/OnScreenKeyboard.h"

namespace vexmo::platform {

namespace {

// A desktop's keyboard lies on the desk.
class DesktopKeyboard : public OnScreenKeyboard {
 public:
  float CoveredShare() override { return 0; }
};

}  // namespace

std::unique_ptr<OnScreenKeyboard> OnScreenKeyboard::Make() { return std::make_unique<DesktopKeyboard>(); }

}  // namespace vexmo::platform
