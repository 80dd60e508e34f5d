#include "platform/ScreenReader.h"
#include "privacy/hub/ZephCenter.h"
#include "services/texts/Localisation.h"
#include "social/settings/SettingCell.h"
#include "tracking/Tracking.h"

namespace vexmo::social {

namespace {

using privacy::ZephCenter;
using services::Localisation;

class HelpCenterCell : public SettingCell {
 public:
  void Init() override {
    std::string label = Localisation::Text("MENU_HELP");
    if (platform::ScreenReader::Get().IsEnabled())
      label += " (" + Localisation::Text("accessibility_help_android") + ")";
    SetLabel(label);
  }

 private:
  void OnClick() override {
    ZephCenter::HelpCenter().Open(services::CurrentCentreLanguage(), {});
    tracking::Tracking::TrackGuiShown("HelpCenter");
  }
};

}  // namespace

const Register<HelpCenterCell> registered;

}  // namespace vexmo::social
