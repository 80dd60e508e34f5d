#include "privacy/hub/ZephCenter.h"
#include "social/settings/SettingCell.h"

namespace vexmo::social {

namespace {

using privacy::ZephCenter;

class PrivacyControlsSettingCell : public SettingCell {
  void OnClick() override { ZephCenter::DataManagement().Open(services::CurrentCentreLanguage()); }
};

}  // namespace

const Register<PrivacyControlsSettingCell> registered;

}  // namespace vexmo::social
