#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::events {

// The way to the next key: the template "TilesScoreBar".
class TilesScoreBar : public Component {
 public:
  struct Progress {
    float From = 0, To = 0;  // 1 is full
    bool TargetExists = true;
    std::string Text;       // follows "Score: "
    std::string ScoreIcon;  // an address
    std::string League;     // whose chest is the target, if one is
    bool IsKeyAnimating = false;
  };

  void UpdateUI(const Progress& progress, bool animate);

  static constexpr auto Fields() {
    using B = TilesScoreBar;
    return FieldTable(Field("animDuration", &B::_animDuration), Field("bar", &B::_bar),
                      Field("background", &B::_background), Field("text", &B::_text), Field("key", &B::_key),
                      Field("scoreIcon", &B::_scoreIconImage), Field("keySprite", &B::_keySprite));
  }

 private:
  float _animDuration = 1;
  Ref<Image> _bar, _key, _scoreIconImage;
  Ref<GameObject> _background;
  Ref<Text> _text;
  SpriteRef _keySprite;
};

}  // namespace vexmo::events
