#include "social/avatar/HeaderAvatar.h"
#include "social/profile/LocalPlayerProfileCardButton.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

// The local player at the head of the home page, leading to their card: the template "PlayerProfileButton".
class PlayerProfileButton : public LocalPlayerProfileCardButton {
 public:
  void Init() {
    UpdateAvatar();
    _avatar->SetState(HeaderAvatarState::Home);
  }

  void SetClickListeners() {
    _profileButton->OnClick.Clear();
    _profileButton->OnClick.Add({this, &PlayerProfileButton::OnProfileTapped});
  }

  void UpdateAvatar() { _avatar->SetAsLocalUser(); }

  void Start() override {
    SetClickListeners();
    Init();
  }

  static constexpr auto Fields() {
    return FieldTable(Field("avatar", &PlayerProfileButton::_avatar),
                      Field("button", &PlayerProfileButton::_profileButton));
  }

 private:
  Ref<HeaderAvatar> _avatar;
  Ref<ui::VXButton> _profileButton;
};

const Register<PlayerProfileButton> registered;

}  // namespace vexmo::social
