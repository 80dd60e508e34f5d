#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Tween.h"

namespace vexmo::ui {

// Rays behind a reward, swinging slowly to and fro.
class RayRotation : public Component {
 public:
  void Start() override;

  static constexpr auto Fields() {
    using R = RayRotation;
    return FieldTable(Field("rays", &R::_rays), Field("angle", &R::_rotationZTarget),
                      Field("duration", &R::_rotationDuration));
  }

 private:
  Ref<Image> _rays;
  float _rotationZTarget = 0;
  float _rotationDuration = 20;
};

class RotateTransformOverTime : public Component {
 public:
  void Update() override;

  static constexpr auto Fields() { return FieldTable(Field("speed", &RotateTransformOverTime::_rotationSpeed)); }

 private:
  Vector3 _rotationSpeed{0, 0, -1};  // degrees a second
};

// Plays a clip now and then: once in `chance` times, asked every so many seconds.
class RandomAnimation : public Component {
 public:
  void Update() override;

  static constexpr auto Fields() {
    using R = RandomAnimation;
    return FieldTable(Optional("animation", &R::_animation), Field("chance", &R::_chance),
                      Field("every", &R::_updateFrequencyInSec));
  }

 private:
  Ref<ClipPlayer> _animation;
  int _chance = 0;
  float _updateFrequencyInSec = 1;
  float _time = 0;
};

// Switches layers of the animator beside it when a state is entered.
class ControlLayerBehaviour : public Component {
 public:
  struct LayerEnable {
    int layerID = 0;
    bool enable = false;

    static constexpr auto Fields() {
      return FieldTable(Field("layer", &LayerEnable::layerID), Field("on", &LayerEnable::enable));
    }
  };

  void Awake() override;

  static constexpr auto Fields() {
    return FieldTable(Field("state", &ControlLayerBehaviour::_state), Field("layers", &ControlLayerBehaviour::_layers));
  }

 private:
  void OnStateEntered(const std::string& state);

  std::string _state;
  std::vector<LayerEnable> _layers;
};

// Draws a glittering wave across its place, and is gone when the last spark is.
class MoveTransformOverTime : public Component {
 public:
  void OnEnable() override { Transform().AnchoredPosition = _startPos; }
  void Update() override;
  void OnDisable() override { Object().SetActive(false); }

  static constexpr auto Fields() {
    using M = MoveTransformOverTime;
    return FieldTable(Field("speed", &M::_movementSpeed), Field("end", &M::_endLocationX),
                      Field("start", &M::_startPos), Field("amplitude", &M::_amplitude), Field("period", &M::_period),
                      Optional("particles", &M::_particleSystem));
  }

 private:
  Vector2 _movementSpeed{1000, 0};  // units a second
  int _endLocationX = 300;
  Vector2 _startPos{-300, 0};
  float _amplitude = 40;
  float _period = 0.01f;
  Ref<Particles> _particleSystem;
};

// The check mark's clip calls it when the mark is drawn.
class CheckmarkAnimation : public Component {
 public:
  void AnimationDone();

  static constexpr auto Fields() {
    return FieldTable(Field("image", &CheckmarkAnimation::_correctImage),
                      Field("particles", &CheckmarkAnimation::_particleSystem));
  }
  static constexpr auto Methods() { return MethodTable(Method("AnimationDone", &CheckmarkAnimation::AnimationDone)); }

 private:
  Ref<Image> _correctImage;
  Ref<Particles> _particleSystem;
};

// Lets clips move the shine over the image beside it: "ExposeShineParam.value".
class ExposeShineParam : public Component {
 public:
  float Value = 0;

  void Start() override;
  void Update() override;

  static constexpr auto Fields() { return FieldTable(Field("value", &ExposeShineParam::Value)); }

 private:
  Ref<Image> _image;
  float _lastValue = 0;
};

}  // namespace vexmo::ui
