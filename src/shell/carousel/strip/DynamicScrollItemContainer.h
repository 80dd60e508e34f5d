/*
 * Declares the container that joins a card's data, view and button, and whose tweens the strip
 * starts. Init must come before Data or a tap, since both dereference the card data.
 */
#pragma once

#include "engine/motion/Tween.h"
#include "shell/carousel/strip/DynamicScrollItem.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

// One slot of a strip: the card's view, its button and its movements.
class DynamicScrollItemContainer : public Component {
 public:
  void Init(const std::shared_ptr<DynamicScrollContentItemData>& data);
  DynamicScrollContentItemData& Data() const { return *_data; }

  void SetAlpha(float alpha) { _canvasGroup->Alpha = alpha; }
  void FadeIn(double duration, double delay, Action<> finished);
  void Move(const Vector2& to, double duration);
  void AnimateHideContainer(Action<> finished);
  bool IsLeaving() const { return _isLeaving; }

  void Awake() override;

  static constexpr auto Fields() {
    using C = DynamicScrollItemContainer;
    return FieldTable(Field("holder", &C::_container), Field("group", &C::_canvasGroup), Field("button", &C::_button));
  }

 private:
  void OnClick();

  Ref<GameObject> _container;
  Ref<CanvasGroup> _canvasGroup;
  Ref<ui::VXButton> _button;
  std::shared_ptr<DynamicScrollContentItemData> _data;
  Ref<DynamicScrollItem> _content;
  // Kept so that a new movement or fade can stop the one before it.
  Tween _moveTweener, _fadeTweener;
  // Never goes back to false: a container that leaves is destroyed by the strip, not used again.
  bool _isLeaving = false;
};

}  // namespace vexmo::shell
