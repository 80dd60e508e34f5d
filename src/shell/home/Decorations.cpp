/*
 * Drives the moving decoration around the pages with components that don't call one another:
 * drifting bubbles, sparks at the finger, a background effect tied to certain pages and a backdrop
 * that fades in with scrolling. Those that depend on the page ask UISystem for the current view as
 * they update, so nobody has to tell them of a change.
 */
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ListView.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

// A bubble that sways upwards and begins again from below.
class BubbleAnimation : public Component {
 public:
  void Start() override {
    // With the defaults the speed lies between 1 and 3 and the side drift between 5 and 25.
    _speed = _baseSpeed + Random::Between(-_speedVariation, _speedVariation);
    _sideDriftAmplitude =
        _sideDriftAmplitudeBase + Random::Between(-_sideDriftAmplitudeVariation, _sideDriftAmplitudeVariation);
    // The offsets shift the sines in time, so that bubbles started together don't sway or swell in
    // step.
    _sideOffset = float(Random::Whole(100));
    _scaleOffset = float(Random::Whole(100));
    _startX = Transform().AnchoredPosition.x;
  }

  void Update() override {
    constexpr float stepsPerSecond = 60, top = 400, bottom = -200;
    const auto step = float(Clock::DeltaTime());
    _time += step;
    Vector2& place = Transform().AnchoredPosition;
    // The sine is a velocity, not a position. At an amplitude of 15 and a frequency of 0.5 the
    // bubble swings over 2 * 15 / 0.5 = 60 units.
    place.x += step * _sideDriftAmplitude * std::sin((_time + _sideOffset) * _sideDriftFrequency);
    // Speed counts units per sixtieth of a second, whatever the frame rate: at 2 a bubble rises
    // 120 units a second and needs 5 s from bottom to top.
    place.y += step * stepsPerSecond * _speed;
    // Going back to _startX drops the sideways drift gathered on the way; scale and time run on.
    if (place.y > top) place = {_startX, bottom};

    const float growth = step * _scaleDriftAmplitude * std::sin((_time + _scaleOffset) * _scaleDriftFrequency);
    Transform().Scale.x += growth;
    Transform().Scale.y += growth;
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
  float _baseSpeed = 2, _speedVariation = 1;
  float _sideDriftAmplitudeBase = 15, _sideDriftAmplitudeVariation = 10, _sideDriftFrequency = 0.5f;
  float _scaleDriftAmplitude = 0.06f, _scaleDriftFrequency = 0.2f;
  float _speed = 0, _sideDriftAmplitude = 0, _sideOffset = 0, _scaleOffset = 0, _startX = 0, _time = 0;
};

// Sparks under the finger.
class TapFx : public Component {
 public:
  void Update() override {
    if (!Input::IsHeld()) return;
    const ui::UIViewController* view = ui::UISystem::Instance()->GetCurrentView();
    if (!view || view->IsView("BlasterSagaMap")) return;
    Transform().SetPosition({Input::Position().x, Input::Position().y, 0});
    // Play is called only when the effect has stopped, so a held finger moves the running sparks
    // instead of restarting them.
    if (!_particles->IsPlaying()) _particles->Play();
  }

  static constexpr auto Fields() { return FieldTable(Field("particles", &TapFx::_particles)); }

 private:
  Ref<Particles> _particles;
};

// What moves behind the pages rests while something else is in front.
class ParticleVisibility : public Component {
 public:
  void Update() override {
    const ui::UIViewController* view = ui::UISystem::Instance()->GetCurrentView();
    const bool isOnPage = view && (view->IsView("HomeView") || view->IsView("SocialView") ||
                                   view->IsView("PartyHomeView") || view->IsView("ShopView"));
    // Switches only on a change, not in every frame.
    if (_effect->IsActive() != isOnPage) _effect->SetActive(isOnPage);
  }

  static constexpr auto Fields() { return FieldTable(Field("effect", &ParticleVisibility::_effect)); }

 private:
  Ref<GameObject> _effect;
};

// Comes between the header and a list as soon as the rows begin to pass below it.
class HeaderBackdrop : public Component {
 public:
  void LateUpdate() override {
    // With a distance of 50, 20 scrolled gives 0.4 and 80 gives 1; a list pulled beyond its top
    // stays at 0. The distance must not be zero.
    _group->Alpha = std::clamp(_list->ScrollPosition() / _distance, 0.f, 1.f);
    // The clamp yields exactly 1 at the end, so the comparison holds. Until then touches aren't
    // taken by the backdrop.
    _group->TakesTouches = _group->Alpha == 1;
  }

  static constexpr auto Fields() {
    using B = HeaderBackdrop;
    return FieldTable(Field("list", &B::_list), Field("group", &B::_group), Field("distance", &B::_distance));
  }

 private:
  Ref<ListView> _list;
  Ref<CanvasGroup> _group;
  float _distance = 50;  // scrolled when it is all there
};

const RegisterComponent<BubbleAnimation> bubbleAnimation("BubbleAnimation");
const RegisterComponent<TapFx> tapFx("TapFx");
const RegisterComponent<ParticleVisibility> particleVisibility("ParticleVisibility");
const RegisterComponent<HeaderBackdrop> headerBackdrop("HeaderBackdrop");

}  // namespace

}  // namespace vexmo::shell
