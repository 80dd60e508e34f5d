/*
 * Declares a switch whose state lives in _isActive. Toggle changes it first and then has the
 * indicator follow, either instantly or through AnimateIndicator, which subclasses may replace.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Tween.h"
#include "platform/ScreenReaderElement.h"

namespace vexmo::ui {

// A switch: its knob slides along a coloured track.
class ToggleComponent : public Component, public platform::SpokenState {
 public:
  // To the other state, or the one that is forced. Answers the new one.
  bool Toggle(std::optional<bool> forcedState = {}, bool instant = false);
  bool IsActive() const { return _isActive; }
  std::string State() const override;

  void SetIndicatorInstantly();
  // Called with _isActive already at its new value, so an override reads the target from there.
  virtual void AnimateIndicator();
  Vector2 GetIndicatorFinalPosition() const {
    return PositionAt(_isActive ? enabledPercentValue : disabledPercentValue);
  }
  const Colour& GetIndicatorFinalColor() const { return _isActive ? _enabledColor : _disabledColor; }

  static constexpr auto Fields() {
    using T = ToggleComponent;
    return FieldTable(Field("on", &T::_isActive), Field("background", &T::_background),
                      Field("indicator", &T::_indicator), Field("enabledColor", &T::_enabledColor),
                      Field("disabledColor", &T::_disabledColor));
  }

 protected:
  // Read from the file as "on" and changed by Toggle; setting it alone moves no knob.
  bool _isActive = false;
  Ref<GameObject> _indicator;

 private:
  // Where the knob rests, as shares of the width. The two must add up to 1, because
  // AnimateIndicator starts its slide at 1 - to.
  static constexpr float enabledPercentValue = 0.7f;
  static constexpr float disabledPercentValue = 0.3f;

  Vector2 PositionAt(float share) const;
  void SlideTo(float share) { _indicator->Transform.SetLocalPosition(PositionAt(share)); }

  Ref<Image> _background;
  Colour _enabledColor{0.42f, 0.86f, 0.37f};
  Colour _disabledColor{0.46f, 0.55f, 0.67f};
  // Also tells Toggle whether a move is still under way.
  Tween _slide;
  Tween _blend;
};

}  // namespace vexmo::ui
