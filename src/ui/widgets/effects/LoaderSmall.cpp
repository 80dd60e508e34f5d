/*
 * Shows and hides a loader by fading its canvas group while its dots bob on a repeating sine
 * cycle. Showing switches the object on before the fade; hiding fades first, and only then pauses
 * the cycle and switches the object off.
 */
#include "ui/widgets/effects/LoaderSmall.h"

#include <numbers>

namespace vexmo::ui {

void LoaderSmall::SetActiveWithTextAndColor(bool active, const std::string& text, const Colour& dotColour,
                                            bool fadeIn) {
  // A call that doesn't change the state is dropped whole, its text and colour included.
  if (active == _active) return;
  _currentColor = dotColour;
  _active = active;
  // Ends a fade still under way, so that two don't work on the same alpha.
  Tween::StopAllOf(*_canvasGroup);
  GameObject* const object = &Object();
  if (active) {
    object->SetActive(true);
    _text->Object().SetActive(!text.empty());
    _text->Content = text;
    _text->SetColour(_textColor);
    RunCycle();
    Tween::Alpha(*_canvasGroup, 1, fadeIn ? 0.15 : 0).Ease(Ease::InOutQuad).OnComplete({object, [object] {
                                                                                          object->SetActive(true);
                                                                                        }});
  } else {
    Tween::Alpha(*_canvasGroup, 0, 0.15).Ease(Ease::InOutQuad).OnComplete({this, [this] {
                                                                             _cycle.Pause();
                                                                             Object().SetActive(false);
                                                                           }});
  }
}

void LoaderSmall::SetColor(const Colour& colour) {
  _dotColor = colour;
  PaintDots(colour);
}

void LoaderSmall::OnEnable() {
  if (_active) RunCycle();
}

void LoaderSmall::RunCycle() {
  // The colour given with the last change of state wins; _dotColor serves until there has been
  // one.
  PaintDots(_currentColor.value_or(_dotColor));
  if (_cycle.IsRunning()) return _cycle.Resume();
  // The sine at a full turn equals that at 0, so the repeat shows no jump.
  _cycle = Tween::Value(this, 0, 2 * std::numbers::pi_v<float>, _duration, &LoaderSmall::MoveDots);
  _cycle.Ease(Ease::Linear).Repeat();
}

void LoaderSmall::MoveDots(float cycle) {
  for (size_t i = 0; i < _dots.size(); ++i) {
    RectTransform& dot = _dots[i]->Transform();
    // With an amplitude of 10 and a phase of 0.25, at cycle 0 the first dot is at 0 and the second
    // at 10 * sin(0.25), about 2.5.
    dot.SetLocalPosition({dot.LocalPosition().x, _amplitude * std::sin(_phase * static_cast<float>(i) + cycle)});
  }
}

void LoaderSmall::PaintDots(const Colour& colour) {
  for (const auto& dot : _dots) dot->SetColour(colour);
}

const Register<LoaderSmall> registered;

}  // namespace vexmo::ui
