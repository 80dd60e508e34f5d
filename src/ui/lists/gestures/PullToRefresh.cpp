#include "ui/lists/gestures/PullToRefresh.h"

#include "engine/core/Log.h"
#include "ui/seams/RoomRefresh.h"

namespace vexmo::ui {

void PullToRefresh::CompleteTemplate() {
  if (!_scroller) _scroller = GetComponent<ListView>();
}

void PullToRefresh::Start() { _scroller->OnScrolled = {this, &PullToRefresh::ScrollerScrolled}; }

void PullToRefresh::ScrollerScrolled(ListView&, Vector2 value, float scrollPosition) {
  // The value counts in lengths of the list: a long one can't be pulled by twice its own.
  constexpr float farEnough = 3, farEnoughInUnits = -100;
  if (!_dragging || _refreshOnRelease || (value.y <= farEnough && scrollPosition >= farEnoughInUnits)) return;
  Log::Information("Refresh on Release.");
  _refreshOnRelease = true;
}

void PullToRefresh::OnDragEnd(const PointerEvent&) {
  _dragging = false;
  if (!std::exchange(_refreshOnRelease, false)) return;
  Log::Information("PULL TO REFRESH TRIG");
  OnPullRefresh();
  if (auto* rooms = services::Seam<RoomRefresh>::Get()) rooms->Refresh(false);
}

const Register<PullToRefresh> registered;

}  // namespace vexmo::ui
