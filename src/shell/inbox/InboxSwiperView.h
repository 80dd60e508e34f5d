/*
 * Declares the swiping row, in which the model holds the current index and the row's x position
 * follows it. During a drag OnDrag moves the row directly, and afterwards Spin settles it at the
 * place RowXFor gives.
 */
#pragma once

#include "engine/input/PointerHandlers.h"
#include "shell/inbox/InboxSwiperElement.h"
#include "shell/inbox/InboxSwiperModel.h"
#include "ui/widgets/toggles/CarouselIndicatorBar.h"

namespace vexmo::shell {

// A row of cards that follows the finger, the newest message at its right end.
class InboxSwiperView : public Component, public DragHandler {
 public:
  void Init(std::shared_ptr<InboxSwiperModel> model);

  bool TakesDrag(const PointerEvent& event) override;
  // Has no limit of its own, so the row can be pulled past its end cards until Spin returns it.
  void OnDrag(const PointerEvent& event) override { _row->Transform.AnchoredPosition.x += event.movement.x; }
  void OnDragEnd(const PointerEvent& event) override;

  static constexpr auto Fields() {
    using V = InboxSwiperView;
    return FieldTable(Field("row", &V::_row), Field("card", &V::_cardTemplate), Field("indicator", &V::_indicator),
                      Optional("swipeRect", &V::_swipeRect), Field("spaceBetweenCards", &V::_spaceBetweenCards),
                      Field("animationLength", &V::_animationLength),
                      Field("animationLengthSwipeFactor", &V::_animationLengthSwipeFactor),
                      Field("minSwipeDistance", &V::_minSwipeDist));
  }

 private:
  void FillCards();
  // Cancels the card's own offset: with five messages and a spacing of 900, index 4 gives 0 and
  // index 1 gives 2700.
  float RowXFor(int index) const { return _spaceBetweenCards * float(_model->Count() - 1 - index); }
  void Spin();

  Ref<GameObject> _row, _swipeRect;
  Ref<InboxSwiperElement> _cardTemplate;
  Ref<ui::CarouselIndicatorBar> _indicator;
  float _spaceBetweenCards = 900;
  float _animationLength = 0.4f;
  float _animationLengthSwipeFactor = 0.00001f;  // a long swipe spins faster
  float _minSwipeDist = 0;

  std::shared_ptr<InboxSwiperModel> _model;
  std::vector<Ref<InboxSwiperElement>> _cards;  // the newest first
  // Handed from OnDragEnd to Spin.
  float _swipeDistance = 0;
  Tween _spin;
};

}  // namespace vexmo::shell
