/*
 * Declares a loader whose shorter calls all end in SetActiveWithTextAndColor, the one place where
 * they change the state. The tween that moves the dots is kept between activations: it pauses when
 * the component is disabled and runs again when it is enabled while active.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"

namespace vexmo::ui {

// Bobbing dots, with a caption if there is something to say, where something is on its way.
class LoaderSmall : public Component {
 public:
  // The empty text keeps the caption's object switched off.
  void SetActive(bool active, bool fadeIn = true) { SetActiveWithText(active, {}, fadeIn); }
  void SetActiveWithText(bool active, const std::string& text, bool fadeIn = true) {
    SetActiveWithTextAndColor(active, text, _dotColor, fadeIn);
  }
  // Zero alpha makes the dots see-through, so only the caption is seen.
  void SetActiveOnlyText(const std::string& text, bool fadeIn = true) {
    SetActiveWithTextAndColor(true, text, {0, 0, 0, 0}, fadeIn);
  }
  void SetActiveWithTextAndColor(bool active, const std::string& text, const Colour& dotColour, bool fadeIn = true);
  void SetColor(const Colour& colour);

  void OnEnable() override;
  void OnDisable() override { _cycle.Pause(); }

  static constexpr auto Fields() {
    using L = LoaderSmall;
    return FieldTable(Field("text", &L::_text), Field("dots", &L::_dots), Field("group", &L::_canvasGroup),
                      Field("amplitude", &L::_amplitude), Field("duration", &L::_duration), Field("phase", &L::_phase),
                      Field("textColor", &L::_textColor), Field("dotColor", &L::_dotColor),
                      Field("active", &L::_active));
  }

 private:
  void RunCycle();
  void MoveDots(float cycle);
  void PaintDots(const Colour& colour);

  Ref<Text> _text;
  std::vector<Ref<Image>> _dots;
  Ref<CanvasGroup> _canvasGroup;
  // The farthest a dot gets from its middle line, so at 10 it travels 20 units from top to bottom.
  float _amplitude = 10;
  // The time one dot takes for a full rise and fall.
  float _duration = 1;
  float _phase = 0.25f;  // between neighbours, in radians
  Colour _textColor;
  Colour _dotColor;
  std::optional<Colour> _currentColor;  // of the present activation
  // Also set through the fields, so a loader can begin as active; OnEnable then starts its cycle.
  bool _active = false;
  Tween _cycle;
};

}  // namespace vexmo::ui
