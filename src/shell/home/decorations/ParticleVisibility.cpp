#include "engine/objects/ComponentClass.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

// What moves behind the pages rests while something else is in front.
class ParticleVisibility : public Component {
 public:
  void Update() override {
    const ui::UIViewController* view = ui::UISystem::Instance()->GetCurrentView();
    const bool isOnPage = view && (view->IsView("HomeView") || view->IsView("SocialView") ||
                                   view->IsView("PartyHomeView") || view->IsView("ShopView"));
    if (_effect->IsActive() != isOnPage) _effect->SetActive(isOnPage);
  }

  static constexpr auto Fields() { return FieldTable(Field("effect", &ParticleVisibility::_effect)); }

 private:
  Ref<GameObject> _effect;
};

}  // namespace

const Register<ParticleVisibility> registered;

}  // namespace vexmo::shell
