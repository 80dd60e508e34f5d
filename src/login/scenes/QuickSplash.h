#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::login {

// Loads the login scene behind that picture.
class QuickSplash : public Component {
 public:
  void Start() override { StartRoutine(LoadLoginScene()); }

  static constexpr auto Fields() { return FieldTable(Field("background", &QuickSplash::_bg)); }

 private:
  Routine LoadLoginScene();

  Ref<Image> _bg;
};

}  // namespace vexmo::login
