#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::questions {

// Makes a timer look switched off while it stays in its place.
class TimerSwitcher : public Component {
 public:
  void SetActive(bool active);

  static constexpr auto Fields() {
    using S = TimerSwitcher;
    return FieldTable(Field("objectsToDisable", &S::_objectsToDisable), Field("label", &S::_label),
                      Field("activeLabelColour", &S::_activeLabelColor),
                      Field("inactiveLabelColour", &S::_inactiveLabelColor));
  }

 private:
  std::vector<Ref<Graphic>> _objectsToDisable;
  Ref<Text> _label;
  Colour _activeLabelColor;
  Colour _inactiveLabelColor;
};

}  // namespace vexmo::questions
