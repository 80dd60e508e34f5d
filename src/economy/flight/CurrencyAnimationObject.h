#pragma once

#include "economy/flight/CurrencyAnimationFragment.h"
#include "economy/flight/CurrencyAnimationOverlay.h"
#include "economy/flight/CurrencyAnimationOverlayText.h"
#include "engine/motion/Particles.h"
#include "services/audio/AudioEnum.h"

namespace vexmo::economy {

Vector2 RandomDirection();  // of length 1, or zero

// The flight of one currency: icons pop out, spread, and fly onto a counter. It is active only while some fly.
class CurrencyAnimationObject : public Component {
 public:
  void Animate(CurrencyAnimationTarget& target, Vector2 start, int amount, Action<> completion);

  // By the nominal flight time; single icons are sooner or a little later.
  float GetFirstReachedTargetTime() const { return _animateInMinTime + _showTime + _animateToTargetTime; }
  float GetLastReachedTargetTime(int amount) const;

  static constexpr auto Fields() {
    using O = CurrencyAnimationObject;
    return FieldTable(
        Field("overlay", &O::_overlay), Field("disableBackgroundOverlay", &O::_disableBackgroundOverlay),
        Field("overlayText", &O::_overlayText), Field("disableText", &O::_disableText),
        Field("fragment", &O::_fragmentTemplate), Field("spark", &O::_spark),
        Field("fragmentSprite", &O::_fragmentSprite), Field("fragmentMaxCount", &O::_fragmentMaxCount),
        Field("animateInMinTime", &O::_animateInMinTime), Field("animateInMaxTime", &O::_animateInMaxTime),
        Field("animateInTargetScale", &O::_animateInTargetScale), Field("showTime", &O::_showTime),
        Field("animateToTargetTime", &O::_animateToTargetTime), Field("collectedAudio", &O::_collectedAudio));
  }

 private:
  struct Flight {
    Vector2 start;  // in the world
    Rect target;
    Ref<GameObject> icon;  // of the counter
    int count;
  };
  Routine DoFragmentAnimation(Flight flight, Action<> completion);
  float AnimateFragment(const Flight& flight, int index);  // answers when it lands
  void Land(const Flight& flight);
  GameObject& InstantiateFragment(Vector2 start);
  float GetAnimateInDurationForIndex(int index, int count) const;

  Ref<CurrencyAnimationOverlay> _overlay;
  bool _disableBackgroundOverlay = false;
  Ref<CurrencyAnimationOverlayText> _overlayText;
  bool _disableText = false;
  Ref<CurrencyAnimationFragment> _fragmentTemplate;
  Ref<Particles> _spark;
  SpriteRef _fragmentSprite;  // none: the template's
  int _fragmentMaxCount = 10;
  float _animateInMinTime = 0.4f;
  float _animateInMaxTime = 0.7f;
  float _animateInTargetScale = 1.25f;
  float _showTime = 0.1f;
  float _animateToTargetTime = 0.7f;
  services::AudioEnum _collectedAudio = services::AudioEnum::None;
  int _flights = 0;
};

}  // namespace vexmo::economy
