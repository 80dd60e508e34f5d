/*
 * Registers seven small, independent components by name and holds their behaviour. Four work frame
 * by frame in Update, while the others start a tween once, listen to an animator, or wait to be
 * called. They share no state, only a helper for the frame's length.
 */
#include "ui/widgets/effects/SmallAnimations.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"

namespace vexmo::ui {

const RegisterComponent<RayRotation> rayRotation("RayRotation");
const RegisterComponent<RotateTransformOverTime> rotateTransformOverTime("RotateTransformOverTime");
const RegisterComponent<RandomAnimation> randomAnimation("RandomAnimation");
const RegisterComponent<ControlLayerBehaviour> controlLayerBehaviour("ControlLayerBehaviour");
const RegisterComponent<MoveTransformOverTime> moveTransformOverTime("MoveTransformOverTime");
const RegisterComponent<CheckmarkAnimation> checkmarkAnimation("CheckmarkAnimation");
const RegisterComponent<ExposeShineParam> exposeShineParam("ExposeShineParam");

namespace {

constexpr auto glowPosition = "_GlowPos";

float FrameLength() { return static_cast<float>(Clock::DeltaTime()); }

}  // namespace

void RayRotation::Start() {
  // Runs once; the tween then swings the rays to the target angle and back without further calls.
  Tween::Rotation(_rays->Object(), {0, 0, _rotationZTarget}, _rotationDuration).BackAndForth();
}

// Speed is per second, so it is scaled by the frame's length before it is added.
void RotateTransformOverTime::Update() { Transform().Rotation = Transform().Rotation + _rotationSpeed * FrameLength(); }

void RandomAnimation::Update() {
  if (_time > _updateFrequencyInSec) {
    _time = 0;
    // A _chance of 4 plays the clip at about one check in four. A clip that is still playing is
    // left alone.
    if (_animation && !_animation->IsPlaying() && _chance > 1 && Random::Whole(_chance) == 1) _animation->Play();
  }
  _time += FrameLength();
}

void ControlLayerBehaviour::Awake() {
  auto* animator = GetComponent<Animator>();
  if (!animator) return;
  animator->StateEntered.Add({this, &ControlLayerBehaviour::OnStateEntered});
  // The listener hears only of states entered from now on, so the present one is passed in by
  // hand.
  OnStateEntered(animator->CurrentState());
}

void ControlLayerBehaviour::OnStateEntered(const std::string& state) {
  if (state != _state) return;
  for (const LayerEnable& layer : _layers) GetComponent<Animator>()->SetLayerOn(layer.layerID, layer.enable);
}

void MoveTransformOverTime::Update() {
  if (!_particleSystem) return;
  const float x = Transform().AnchoredPosition.x, time = FrameLength();
  // Stopping the particles doesn't hide the object at once: it stays on, without moving, until a
  // later frame finds that nothing is playing.
  if (!_particleSystem->IsPlaying())
    Object().SetActive(false);
  else if (x >= static_cast<float>(_endLocationX))
    _particleSystem->Stop();
  else
    Transform().AnchoredPosition = {x + _movementSpeed.x * time,
                                    _movementSpeed.y * time + std::sin(x * _period) * _amplitude};
}

void CheckmarkAnimation::AnimationDone() {
  Log::Information("Animation Done ");
  _correctImage->Object().SetActive(true);
  _particleSystem->Play();
  // Comes last, after the image and the particles have been started.
  Object().SetActive(false);
}

void ExposeShineParam::Start() {
  _image = GetComponent<Image>();
  // Without an image and a material there is no glow position to read below, so the start fails
  // and names the object.
  if (!_image || !_image->Material()) throw std::runtime_error(Object().Path() + " has no image that shines");
  Value = _lastValue = _image->Material()->NumberOf(glowPosition);
}

void ExposeShineParam::Update() {
  // Comparing with the last number written spares the material a write on frames where no clip has
  // moved it.
  if (Value == _lastValue || !_image) return;
  _image->Material()->Set(glowPosition, Value);
  _lastValue = Value;
}

}  // namespace vexmo::ui
