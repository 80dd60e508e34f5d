#include "ui/navigation/VXMainNavBarButton.h"

namespace vexmo::ui {

const RegisterComponent<VXMainNavBarButton> vxMainNavBarButton("VXMainNavBarButton");

void VXMainNavBarButton::Init(const NavBarButtonData& data) {
  UINavBarButton::Init(data);
  Object().Name = data.text + "Tab";
  if (_icon) _icon->SetSprite(data.iconActive);
  _dataModel = data;
  _gradientBackground->SetGradientColors(data.gradientColor1, data.gradientColor2);
  _badge->Init(data.unreadDataHandle.get());
}

void VXMainNavBarButton::Dispose() {
  UINavBarButton::Dispose();
  if (_dataModel.unreadDataHandle) _dataModel.unreadDataHandle->Dispose();
}

void VXMainNavBarButton::SetAsSelected() {
  UINavBarButton::SetAsSelected();
  BlendTo({_textColorActive, _dataModel.textColor, 1, 1, 33});
  WriteIn(_fontSelected, 45);
  _badge->SetEnabled(false);
}

void VXMainNavBarButton::SetAsDefault() {
  UINavBarButton::SetAsDefault();
  BlendTo({_textColorDefault, _textColorDefault, 0, 0.94f, 0});
  WriteIn(_fontDefault, 40);
  _badge->SetEnabled(true);
}

void VXMainNavBarButton::SetAsHighlighted() {
  UINavBarButton::SetAsHighlighted();
  MoveContent(0.88f, 0, 0.04, {});
}

void VXMainNavBarButton::BlendTo(const Look& look) {
  if (_icon) {
    Tween::StopAllOf(*_icon);
    Tween::Colour(*_icon, look.icon, _selectDuration);
  }
  Tween::StopAllOf(*_text);
  Tween::Colour(*_text, look.text, _selectDuration);
  Tween::StopAllOf(*_bgCanvasGroup);
  Tween::Alpha(*_bgCanvasGroup, look.background, _selectDuration / 2);
  MoveContent(look.scale, look.height, _selectDuration, Ease::OutBack);
}

void VXMainNavBarButton::MoveContent(float scale, float height, double seconds, const Ease& ease) {
  Tween::StopAllOf(*_content);
  Tween::Scale(*_content, scale, seconds).Ease(ease);
  Tween::LocalPosition(*_content, Vector2{_content->Transform.LocalPosition().x, height}, seconds).Ease(ease);
}

void VXMainNavBarButton::WriteIn(const std::string& font, float size) {
  _text->Font = font;
  _text->FontSize = size;
}

}  // namespace vexmo::ui
