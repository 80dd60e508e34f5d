#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

class CurrencyAnimationTarget;

// Darkens the screen under flying currency, and lifts its counter above the dark.
class CurrencyAnimationOverlay : public Component {
 public:
  void ShowOverlay(const CurrencyAnimationTarget& target);
  Tween HideOverlay();  // what was lifted goes back at its end
  GameObject& GetBackgroundTransform() const { return _overlayBackground->Object(); }

  void Update() override;
  void OnDisable() override { PutBack(); }

  static constexpr auto Fields() {
    using O = CurrencyAnimationOverlay;
    return FieldTable(Field("background", &O::_overlayBackground), Field("lifted", &O::_liftedParent),
                      Field("maxAlpha", &O::_maxAlpha), Field("fadeDuration", &O::_fadeDuration));
  }

 private:
  struct Lifted {
    Ref<GameObject> object, parent;
    size_t siblingIndex;
    Vector2 position, sizeDelta;
    Vector3 scale, rotation;
  };
  void PutBack();

  Ref<Image> _overlayBackground;
  Ref<GameObject> _liftedParent;
  float _maxAlpha = 0.8f;
  float _fadeDuration = 0.15f;
  std::vector<Lifted> _lifted;  // flights may overlap
  Tween _fade;
};

}  // namespace vexmo::economy
