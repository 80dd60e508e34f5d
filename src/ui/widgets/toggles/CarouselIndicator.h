/*
 * Holds a dot's page number and its two colours. A bar calls Init on a new dot, then SetAsSelected
 * or SetAsDefault as pages change; both go through the delayed blend of SetColor.
 */
#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::ui {

// One dot, for one page.
class CarouselIndicator : public Component {
 public:
  // Kept for Index to answer; it has no effect on the look.
  void Init(int index) { _index = index; }
  int Index() const { return _index; }
  void SetAsSelected() { SetColor(_selectedColor); }
  void SetAsDefault() { SetColor(_defaultColor); }
  void SetColor(const Colour& colour);

  static constexpr auto Fields() {
    using I = CarouselIndicator;
    return FieldTable(Field("dot", &I::_indicatorDot), Field("defaultColor", &I::_defaultColor),
                      Field("selectedColor", &I::_selectedColor), Field("delay", &I::_delay),
                      Field("duration", &I::_duration));
  }

 private:
  Ref<Image> _indicatorDot;
  Colour _defaultColor;
  Colour _selectedColor;
  float _delay = 0;
  float _duration = 0.5f;
  int _index = 0;
};

}  // namespace vexmo::ui
