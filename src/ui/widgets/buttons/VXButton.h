#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "services/audio/AudioData.h"
#include "ui/widgets/buttons/PressBounce.h"

namespace vexmo::ui {

// The game's button: it bounces, clicks, and comes and goes in its own way.
class VXButton : public Button {
 public:
  Event<bool> OnInteractableChanged;
  Ref<services::AudioData> OverrideOnClickAudio;  // in place of the usual click
  bool DisableAudioOnClick = false;
  Ref<vexmo::Text> Text;

  void SetInteractable(bool isInteractable);  // tells the listeners even when nothing changes
  void SetBouncy(bool isBouncy) { _bouncy = isBouncy; }
  float ShrinkBy() const { return PressBounce::ShrinkBy(Object()); }

  void Show(Action<> shown = {});
  void Hide(Action<> hidden = {});  // listeners added by code are gone: whoever shows it again adds them again

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;
  void LateUpdate() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using B = VXButton;
    return ExtendFields<Button>(Optional("clickSound", &B::OverrideOnClickAudio),
                                Field("silent", &B::DisableAudioOnClick), Field("bouncy", &B::_bouncy),
                                Optional("text", &B::Text), Optional("off", &B::_off));
  }

 private:
  void AnimateUp();

  bool _bouncy = true;
  Ref<GameObject> _off;  // shown while it isn't interactable
  PressBounce _bounce;
};

// For buttons in a row: called with the index of the one that was tapped.
using ButtonClick = Action<int>;

}  // namespace vexmo::ui
