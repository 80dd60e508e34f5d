#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::privacy {

// The measured frame rate, for those who work on the game.
class FpsDisplay : public Component {
 public:
  void Start() override;
  void Update() override;

  static constexpr auto Fields() {
    return FieldTable(Field("interval", &FpsDisplay::_updateInterval), Field("text", &FpsDisplay::_textField));
  }

 private:
  float _updateInterval = 0.5f;
  Ref<Text> _textField;
  double _timeLeft = 0;
  double _timeScale = 1;
  double _accumulated = 0;
  int _frames = 0;
};

}  // namespace vexmo::privacy
