/*
 * Adds a bounce, a click sound and animated coming and going to the base button. A press starts
 * the bounce; release, exit and click all end it through AnimateUp.
 */
#include "ui/widgets/buttons/VXButton.h"

#include "services/activation/CustomActivator.h"
#include "services/audio/AudioManager.h"

namespace vexmo::ui {

void VXButton::SetInteractable(bool isInteractable) {
  IsInteractable = isInteractable;
  OnInteractableChanged(isInteractable);
}

void VXButton::Show(Action<> shown) { services::CustomActivate(Object(), true, std::move(shown)); }

void VXButton::Hide(Action<> hidden) {
  // Cleared before the hiding starts, so a tap on the way out reaches no listener.
  OnClick.Clear();
  services::CustomActivate(Object(), false, std::move(hidden));
}

void VXButton::AnimateUp() {
  // Doesn't ask for IsInteractable, so a button that is disabled while it is held still springs
  // back.
  if (_bouncy) _bounce.Up(Object());
}

void VXButton::OnPointerDown(const PointerEvent&) {
  if (_bouncy && IsInteractable) _bounce.Down(Object());
}

void VXButton::OnPointerClick(const PointerEvent& event) {
  Button::OnPointerClick(event);
  // The silent flag outranks both the button's own sound and the default one.
  if (OverrideOnClickAudio && !DisableAudioOnClick) {
    if (auto* manager = services::AudioManager::Instance()) manager->PlayAudio(OverrideOnClickAudio.Get());
  } else if (!DisableAudioOnClick) {
    services::AudioManager::PlayButtonDefault();
  }
  AnimateUp();
}

void VXButton::OnPointerUp(const PointerEvent& event) {
  AnimateUp();
  Button::OnPointerUp(event);
}

void VXButton::OnPointerExit(const PointerEvent&) { AnimateUp(); }

void VXButton::LateUpdate() {
  // Looked up in each frame, because IsInteractable can also be set directly, without
  // SetInteractable and its event.
  if (_off) _off->SetActive(!IsInteractable);
}

void VXButton::CompleteTemplate() {
  Button::CompleteTemplate();
  if (!Text) Text = Object().GetComponentInChildren<vexmo::Text>(true);
}

const Register<VXButton> registered;

}  // namespace vexmo::ui
