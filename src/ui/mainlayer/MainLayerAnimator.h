/*
 * Declares the animation of the main layer's frame, with its times and easing open to the view's
 * data. Show and Hide both go through Move, which changes y and keeps x. The parts are
 * dereferenced without a check, so header, navbar, background and default colour must be set
 * before the calls that use them.
 */
#pragma once

#include "ui/widgets/looks/CustomColor.h"
#include "ui/widgets/looks/GradientAnimation.h"

namespace vexmo::ui {

// Takes the header and the navigation bar out of the screen and back.
class MainLayerAnimator : public Component {
 public:
  void Show();
  void Hide();
  void Move(GameObject& rectangle, float position, float duration, float delay, const Ease& ease);
  void SetDefaultBackground();

  static constexpr auto Fields() {
    using A = MainLayerAnimator;
    return FieldTable(Field("header", &A::_header), Field("navbar", &A::_navbar), Field("background", &A::_background),
                      Field("showTime", &A::_durationShow), Field("hideTime", &A::_durationHide),
                      Field("amplitude", &A::_easeOverShootAmplitude), Field("period", &A::_easePeriod),
                      Field("defaultColour", &A::_defaultColor));
  }
  // Move isn't in this table since it takes arguments; the three listed here take none.
  static constexpr auto Methods() {
    using A = MainLayerAnimator;
    return MethodTable(Method("Show", &A::Show), Method("Hide", &A::Hide),
                       Method("SetDefaultBackground", &A::SetDefaultBackground));
  }

 private:
  Ref<GameObject> _header;
  Ref<GameObject> _navbar;
  Ref<GradientAnimation> _background;
  float _durationShow = 0.6f;
  float _durationHide = 0.25f;
  // Amplitude and period are applied to the ease of Show and of Hide alike.
  float _easeOverShootAmplitude = 1;
  float _easePeriod = 0.7f;
  Ref<TwoColorTintedColor> _defaultColor;
};

}  // namespace vexmo::ui
