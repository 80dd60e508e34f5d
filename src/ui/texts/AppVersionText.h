#pragma once

#include "engine/input/PointerHandlers.h"

namespace vexmo::ui {

// The version of the game and its server. Three quick taps raise an error, to see that it is reported.
class AppVersionText : public Component, public PointerDownHandler {
 public:
  void Start() override;
  void OnPointerDown(const PointerEvent&) override;

  static constexpr auto Fields() { return FieldTable(); }

 private:
  int _taps = 0;
  double _lastTap = 0;
};

}  // namespace vexmo::ui
