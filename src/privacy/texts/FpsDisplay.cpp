#include "engine/canvas/Text.h"
#include "engine/core/Clock.h"

namespace vexmo::privacy {

// The measured frame rate, for those who work on the game.
class FpsDisplay : public Component {
 public:
  void Start() override {
    _timeLeft = _updateInterval;
    _timeScale = Clock::TimeScale();
  }

  void Update() override {
    const double frameTime = Clock::DeltaTime();
    if (frameTime <= 0) return;  // the game stands still
    _timeLeft -= frameTime;
    _accumulated += _timeScale / frameTime;
    ++_frames;
    if (_timeLeft > 0) return;
    _textField->Content = fmt::format("{:.1f}", _accumulated / _frames);
    _accumulated = _frames = 0;
    _timeLeft = _updateInterval;
  }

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

const Register<FpsDisplay> registered;

}  // namespace vexmo::privacy
