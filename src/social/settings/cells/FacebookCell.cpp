#include "account/LocalPlayer.h"
#include "services/texts/Localisation.h"
#include "social/network/FacebookIntegration.h"
#include "social/settings/SettingCell.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

namespace {

using services::Localisation;
using ui::UISystem;

// The list hears of the network's logout and drops this row.
class FacebookCell : public SettingCell {
  void OnClick() override {
    account::UserMethods()
        .DisconnectFacebook()
        .Then(UISystem::Instance(),
              [](const auto&) {
                FacebookIntegration::Disconnect({UISystem::Instance(), [](bool) { TellDisconnected(); }});
              })
        .Catch([](const std::exception& error) { Log::Warning("The social network stays linked: {}", error.what()); });
  }

  static void TellDisconnected() {
    ui::ShowInformation(Localisation::Text("FACEBOOK_DESC"), Localisation::Text("facebook_disconnected"));
  }
};

}  // namespace

const Register<FacebookCell> registered;

}  // namespace vexmo::social
