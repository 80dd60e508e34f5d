#include "account/LocalPlayer.h"
#include "social/settings/SwitchSettingCell.h"

namespace vexmo::social {

namespace {

// Opponents see this one, so it goes to the server at once.
class DisableChatCell : public SwitchSettingCell {
  bool IsOn() const override { return account::PublicState().ChatEnabled(); }
  void Store(bool isOn) override {
    account::PublicState().ChatEnabled() = isOn;
    account::PublicState().Save(true);
  }
};

}  // namespace

const Register<DisableChatCell> registered;

}  // namespace vexmo::social
