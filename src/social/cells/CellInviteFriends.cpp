/*
 * Opens the invitation when the row's button is clicked. The handler is added in Start and uses
 * nothing of the cell, and Init is empty because the row shows nothing from its data.
 */
#include "social/invites/ShareInvite.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

namespace {

// The row that invites somebody through the share sheet.
class CellInviteFriends : public ui::CellView<ui::InviteFriendsCellData> {
 public:
  void Init() override {}
  void Start() override {
    _button->OnClick.Add([] { ShareInvite(); });
  }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("button", &CellInviteFriends::_button)); }

 private:
  Ref<ui::VXButton> _button;
};

}  // namespace

const Register<CellInviteFriends> registered;

}  // namespace vexmo::social
