/*
 * Paints a button of the editor's navigation bar in one pair of colours while it is selected and
 * in another while it isn't. Init gives it its names and connects the badge to the unread data.
 * After that each change of selection goes through the base class first and then through Paint.
 */
#include "social/editor/EditorChoice.h"
#include "ui/navigation/NotificationBadgeController.h"
#include "ui/navigation/UINavBarButton.h"

namespace vexmo::social {

namespace {

// An icon that leads to a tab or a page of the editor.
class AvatarEditorNavBarButton : public ui::UINavBarButton {
 public:
  void Init(const ui::NavBarButtonData& data) override {
    UINavBarButton::Init(data);
    Object().Name = data.text + "Button";
    GetComponent<platform::ScreenReaderElement>()->SpokenText = SpokenNameOfPart(data.text);
    // Shared ownership keeps the handle alive for as long as the button holds it, because the
    // badge gets a bare pointer.
    _unread = data.unreadDataHandle;
    _badge->Init(_unread.get());
  }
  void SetAsSelected() override {
    // Paint takes its colours from IsSelected, so the base has to change the state first.
    UINavBarButton::SetAsSelected();
    Paint();
  }
  void SetAsDefault() override {
    UINavBarButton::SetAsDefault();
    Paint();
  }

  static constexpr auto Fields() {
    using B = AvatarEditorNavBarButton;
    return ExtendFields<UINavBarButton>(
        Field("background", &B::_background), Field("badge", &B::_badge), Field("iconColor", &B::_iconColorDefault),
        Field("activeIconColor", &B::_iconColorActive), Field("backgroundColor", &B::_backgroundColorDefault),
        Field("activeBackgroundColor", &B::_backgroundColorActive));
  }

 private:
  void Paint() {
    _icon->SetColour(IsSelected() ? _iconColorActive : _iconColorDefault);
    _background->SetColour(IsSelected() ? _backgroundColorActive : _backgroundColorDefault);
    // The badge calls the player to a page, so it is off while that page is the selected one.
    _badge->SetEnabled(!IsSelected());
  }

  Ref<Image> _background;
  Ref<ui::NotificationBadgeController> _badge;
  Colour _iconColorDefault, _iconColorActive, _backgroundColorDefault, _backgroundColorActive;
  std::shared_ptr<ui::IUnreadDataHandle> _unread;
};

}  // namespace

const Register<AvatarEditorNavBarButton> registered;

}  // namespace vexmo::social
