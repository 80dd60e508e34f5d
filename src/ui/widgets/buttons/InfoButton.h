/*
 * Ties a button to a bubble of text. Awake listens to the button and Start puts the bubble away;
 * after that a tap opens it through the animation, and LateUpdate watches for the touch that
 * closes it.
 */
#pragma once

#include "services/texts/LocalisedText.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/effects/ShowHideAnimation.h"

namespace vexmo::ui {

// Opens a small bubble with an explanation. The next touch, wherever it is, closes it.
class InfoButton : public Component {
 public:
  void SetLocalizationKey(std::string key) { _infoText->SetTerm(std::move(key)); }
  DelayedCall OpenPopup() { return _infoTextAnimation->Show(); }
  void ClosePopup() { _infoTextAnimation->Hide(); }

  void Awake() override { _infoButton->OnClick.Add({this, &InfoButton::TriggerPopup}); }
  // Switched off directly, without the hide animation.
  void Start() override { _infoTextPopup->Object().SetActive(false); }
  void LateUpdate() override;
  void OnDestroy() override;

  static constexpr auto Fields() {
    using B = InfoButton;
    return FieldTable(Field("button", &B::_infoButton), Field("bubble", &B::_infoTextPopup),
                      Field("text", &B::_infoText), Field("animation", &B::_infoTextAnimation));
  }

 private:
  void TriggerPopup();

  Ref<VXButton> _infoButton;
  // Only whether its object is active matters here; its own clicks aren't listened to.
  Ref<VXButton> _infoTextPopup;
  Ref<services::LocalisedText> _infoText;
  Ref<ShowHideAnimation> _infoTextAnimation;
};

}  // namespace vexmo::ui
