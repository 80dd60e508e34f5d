#pragma once

#include "account/VexmoUser.h"
#include "engine/canvas/Image.h"
#include "social/avatar/UserAvatar.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

enum class ContextIconType { None, SendInvite, InviteSent };

struct SocialViewUserCellData : ui::FixedCellData<190> {
  account::VexmoUser User;
  vexmo::Action<> Action;
  Colour Color;  // of the ring round the face
  ContextIconType ContextIcon = ContextIconType::None;
};

// The row of one player, who may be challenged.
class CellViewFriend : public ui::CellView<SocialViewUserCellData> {
 public:
  void Init() override;
  void Start() override;

  static constexpr auto Fields() {
    using C = CellViewFriend;
    return ExtendFields<ListCell>(Field("avatarBackground", &C::_avatarBackground), Field("avatar", &C::_avatar),
                                  Field("header", &C::_headerText), Field("info", &C::_infoText),
                                  Field("button", &C::_button), Field("iconBackground", &C::_contextIconBackground),
                                  Field("icon", &C::_contextIcon), Field("sendInvite", &C::_sendInvite),
                                  Field("inviteSent", &C::_inviteSent));
  }

 private:
  struct IconLook {
    SpriteRef sprite;
    Colour colour, background;

    static constexpr auto Fields() {
      return FieldTable(Field("sprite", &IconLook::sprite), Field("colour", &IconLook::colour),
                        Field("background", &IconLook::background));
    }
  };
  std::string InfoText() const;

  Ref<Image> _avatarBackground;
  Ref<UserAvatar> _avatar;
  Ref<Text> _headerText, _infoText;
  Ref<ui::VXButton> _button;
  Ref<Image> _contextIconBackground, _contextIcon;
  IconLook _sendInvite, _inviteSent;
};

}  // namespace vexmo::social
