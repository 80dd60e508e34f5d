#include "privacy/elements/SocialBarElement.h"

#include "platform/AddressOpener.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/hub/ZephCenterSettings.h"

namespace vexmo::privacy {

void SocialBarElement::OnStart() {
  const auto lead = [this](const Ref<GenericButton>& button, const char* name,
                           std::string ZephCenterSocialSettings::*address) {
    button->OnClick().Add({this, [name, address] {
                             ZephCenter::TriggerEvent({name, ZephCenterEventType::Interaction});
                             platform::AddressOpener::Get().Open(ZephCenterSettings::Instance().SocialSettings.*
                                                                 address);
                           }});
  };
  lead(_twitterButton, "Twitter", &ZephCenterSocialSettings::twitterProfileAddress);
  lead(_facebookButton, "Facebook", &ZephCenterSocialSettings::facebookProfileAddress);
  lead(_websiteButton, "Website", &ZephCenterSocialSettings::websiteAddress);
}

const Register<SocialBarElement> registered;

}  // namespace vexmo::privacy
