#include "social/settings/BlockedPlayerCell.h"

#include "social/avatar/UserAvatar.h"
#include "social/profile/ProfilePopup.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

namespace {

class BlockedPlayerCell : public ui::CellView<BlockedPlayerCellData> {
 public:
  void Awake() override { _button->OnClick.Add({this, &BlockedPlayerCell::OpenCard}); }
  void Init() override {
    _button->Text->Content = _data->User.username.value_or("");
    _avatar->SetAvatar(_data->User.GetCosmeticsData());
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("button", &BlockedPlayerCell::_button),
                                  Field("avatar", &BlockedPlayerCell::_avatar));
  }

 private:
  void OpenCard() { ProfilePopup::Open(ProfileViewModel(_data->User)); }

  Ref<ui::VXButton> _button;
  Ref<UserAvatar> _avatar;
};

}  // namespace

const Register<BlockedPlayerCell> registered;

}  // namespace vexmo::social
