#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::ui {

// The game's logo as the player's language has it.
class Logo : public Component {
 public:
  void Start() override;

  static constexpr auto Fields() { return FieldTable(Field("fallback", &Logo::_fallbackLogo)); }

 private:
  void Show();

  SpriteRef _fallbackLogo;
};

}  // namespace vexmo::ui
