#pragma once

#include "engine/canvas/ListView.h"

namespace vexmo::ui {

// Fetches the duels anew when their list is pulled down beyond its top and let go.
class PullToRefresh : public Component, public DragHandler {
 public:
  Action<> OnPullRefresh;

  bool TakesDrag(const PointerEvent&) override { return false; }  // the list does
  void OnDragStart(const PointerEvent&) override { _dragging = true; }
  void OnDragEnd(const PointerEvent&) override;
  void ScrollerScrolled(ListView& scroller, Vector2 value, float scrollPosition);

  void Start() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() { return FieldTable(Optional("scroller", &PullToRefresh::_scroller)); }

 private:
  Ref<ListView> _scroller;
  bool _dragging = true;
  bool _refreshOnRelease = false;
};

}  // namespace vexmo::ui
