#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::shell {

namespace {

// A bubble that sways upwards and begins again from below.
class BubbleAnimation : public Component {
 public:
  void Start() override {
    _speed = _baseSpeed + Random::Between(-_speedVariation, _speedVariation);
    _sideDriftAmplitude =
        _sideDriftAmplitudeBase + Random::Between(-_sideDriftAmplitudeVariation, _sideDriftAmplitudeVariation);
    _sideOffset = float(Random::Whole(100));
    _scaleOffset = float(Random::Whole(100));
    _startX = Transform().AnchoredPosition.x;
  }

  void Update() override {
    constexpr float stepsPerSecond = 60, top = 400, bottom = -200;
    const auto step = float(Clock::DeltaTime());
    _time += step;
    Vector2& place = Transform().AnchoredPosition;
    place.x = _startX + Drift(_sideDriftAmplitude, _sideDriftFrequency, _sideOffset);
    place.y += step * stepsPerSecond * _speed;
    if (place.y > top) place.y = bottom;
    const float scale = 1 + Drift(_scaleDriftAmplitude, _scaleDriftFrequency, _scaleOffset);
    Transform().Scale = {scale, scale, 1};
  }

  static constexpr auto Fields() {
    using B = BubbleAnimation;
    return FieldTable(Field("baseSpeed", &B::_baseSpeed), Field("speedVariation", &B::_speedVariation),
                      Field("sideDriftAmplitude", &B::_sideDriftAmplitudeBase),
                      Field("sideDriftAmplitudeVariation", &B::_sideDriftAmplitudeVariation),
                      Field("sideDriftFrequency", &B::_sideDriftFrequency),
                      Field("scaleDriftAmplitude", &B::_scaleDriftAmplitude),
                      Field("scaleDriftFrequency", &B::_scaleDriftFrequency));
  }

 private:
  // How far a speed that swings between -amplitude and amplitude has led. By the time alone: summed up, it would run
  // away in the one long frame of a game that has slept.
  float Drift(float amplitude, float frequency, float offset) const {
    return amplitude / frequency * float(std::cos(offset * frequency) - std::cos((_time + offset) * frequency));
  }

  float _baseSpeed = 2, _speedVariation = 1;
  float _sideDriftAmplitudeBase = 15, _sideDriftAmplitudeVariation = 10, _sideDriftFrequency = 0.5f;
  float _scaleDriftAmplitude = 0.06f, _scaleDriftFrequency = 0.2f;
  float _speed = 0, _sideDriftAmplitude = 0, _sideOffset = 0, _scaleOffset = 0, _startX = 0;
  double _time = 0;
};

}  // namespace

const Register<BubbleAnimation> registered;

}  // namespace vexmo::shell
