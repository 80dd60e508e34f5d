/*
 * Declares a grid of flag buttons with one chosen language, which it tells to its listeners. Set
 * SelectedLanguage and call ResetLayout before running AnimateInGrid, which reads the language
 * only after the flags have started to fade in.
 */
#pragma once

#include "login/languages/FlagButtonComponent.h"

namespace vexmo::login {

// All flags, one of them chosen.
class FlagGridComponent : public Component {
 public:
  // Raised by each selection, also when the chosen flag is tapped again.
  Event<services::VXLanguage> OnLanguageChanged;
  services::VXLanguage SelectedLanguage = services::VXLanguage::None;

  void ResetLayout();
  Routine AnimateInGrid();  // then the present language is chosen

  void Start() override;
  void OnDisable() override;

  static constexpr auto Fields() {
    using G = FlagGridComponent;
    return FieldTable(Field("selectedBackground", &G::_flagSelectedBackgroundImage),
                      Field("selectedCheck", &G::_flagSelectedCheckImage),
                      Field("flagPunch", &G::_animDurationFlagPunch),
                      Field("backgroundScaleUp", &G::_animDurationBackgroundScaleUp),
                      Field("checkmarkScaleUp", &G::_animDurationCheckmarkScaleUp),
                      Field("checkmarkPunch", &G::_animDurationCheckmarkPunch),
                      Field("flagIn", &G::_animDurationFlagIn), Field("flagOffset", &G::_flagStartAnimationTimeOffset),
                      Field("backgroundPlace", &G::_backgroundPlace), Field("checkmarkPlace", &G::_checkmarkPlace));
  }

 private:
  // Searched anew on each call; the pointers are borrowed from the objects below this one.
  std::vector<FlagButtonComponent*> Flags() const {
    return Object().GetComponentsInChildren<FlagButtonComponent>(true);
  }
  void Select(FlagButtonComponent& flag);
  void ShowSelection(bool isShown);

  Ref<Image> _flagSelectedBackgroundImage;
  // Select hangs it below the chosen flag, so its parent changes.
  Ref<Image> _flagSelectedCheckImage;
  // Seconds.
  double _animDurationFlagPunch = 0.5;
  double _animDurationBackgroundScaleUp = 0.2;
  double _animDurationCheckmarkScaleUp = 0.1;
  double _animDurationCheckmarkPunch = 0.4;
  double _animDurationFlagIn = 0.8;
  // Between the starts of neighbouring flags: at 0.02 and a fade of 0.8, up to 40 flags are fading
  // at a time.
  double _flagStartAnimationTimeOffset = 0.02;
  Vector2 _backgroundPlace{-2, 4};   // from the flag's
  Vector2 _checkmarkPlace{53, -56};  // on the flag
};

}  // namespace vexmo::login
