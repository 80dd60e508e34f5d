#include "engine/canvas/Image.h"
#include "privacy/hub/ZephCenterSettings.h"

namespace vexmo::privacy {

// Shows the logo of the company whose game this is.
class LogoSelector : public Component {
 public:
  void Awake() override {
    _image->SetSprite(ZephCenterSettings::Instance().GetCompany() == Company::Partner ? _partnerLogo : _logo);
  }

  static constexpr auto Fields() {
    return FieldTable(Field("image", &LogoSelector::_image), Field("logo", &LogoSelector::_logo),
                      Field("partnerLogo", &LogoSelector::_partnerLogo));
  }

 private:
  Ref<Image> _image;
  SpriteRef _logo;
  SpriteRef _partnerLogo;
};

const Register<LogoSelector> registered;

}  // namespace vexmo::privacy
