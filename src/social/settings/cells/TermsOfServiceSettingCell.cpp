#include "privacy/hub/ZephCenter.h"
#include "social/settings/SettingCell.h"

namespace vexmo::social {

namespace {

using privacy::ZephCenter;

class TermsOfServiceSettingCell : public SettingCell {
  void OnClick() override {
    auto& terms = ZephCenter::TermsOfService();
    if (terms.HasBeenAccepted()) return terms.OpenTermsPageUrl();
    terms.Open(services::CurrentCentreLanguage(), {});
  }
};

}  // namespace

const Register<TermsOfServiceSettingCell> registered;

}  // namespace vexmo::social
