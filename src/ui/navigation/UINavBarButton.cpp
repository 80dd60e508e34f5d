/*
 * Turns pointer events and clicks into the selected, highlighted and default states, and reports a
 * click with the page's index. Derived classes draw these states by overriding the SetAs methods
 * that the handlers call.
 */
#include "ui/navigation/UINavBarButton.h"

#include "services/audio/AudioManager.h"
#include "services/texts/Localisation.h"

namespace vexmo::ui {

void UINavBarButton::CompleteTemplate() {
  if (!_button) _button = GetComponent<Button>();
}

void UINavBarButton::Init(const NavBarButtonData& data) {
  // Lets a button be used again: without it a second Init would add the click handler twice.
  Dispose();
  _index = data.index;
  _buttonClick = data.onClick;
  _text->Content = data.text;
  if (_icon) {
    _icon->SetEnabled(bool(data.iconDefault));
    _icon->SetSprite(data.iconDefault);
  }
  _button->OnClick.Add({this, &UINavBarButton::OnButtonClick});
}

void UINavBarButton::Dispose() {
  // Clears all listeners of the button, also those that other code added.
  if (_button) _button->OnClick.Clear();
  _buttonClick = {};
  _isSelected = _isHighlighted = _isHovering = _isPointerDown = false;
}

std::string UINavBarButton::State() const { return _isSelected ? services::Localisation::Text("avatar_chosen") : ""; }

void UINavBarButton::OnButtonClick() {
  services::AudioManager::PlayButtonDefault();
  _isPointerDown = _isHighlighted = _isHovering = false;
  // Dispose empties _buttonClick, so the call runs on a copy that lasts until it returns.
  const ButtonClick click = _buttonClick;  // it may dispose this button
  click(_index);
}

void UINavBarButton::OnPointerDown(const PointerEvent&) {
  if (_isSelected || _isPointerDown) return;
  _isPointerDown = _isHovering = true;
  SetAsHighlighted();
}

void UINavBarButton::OnPointerEnter(const PointerEvent&) {
  // Counts only while a press that began here goes on, as when a finger slides off and comes back.
  if (_isSelected || !_isPointerDown) return;
  _isHovering = true;
  SetAsHighlighted();
}

void UINavBarButton::OnPointerExit(const PointerEvent&) {
  if (_isSelected || !_isPointerDown) return;
  _isHovering = false;
  SetAsDefault();
}

void UINavBarButton::OnPointerUp(const PointerEvent&) {
  _isPointerDown = false;
  // After sliding off, OnPointerExit has already restored the default look.
  if (!_isSelected && _isHovering) SetAsDefault();
}

const Register<UINavBarButton> registered;

}  // namespace vexmo::ui
