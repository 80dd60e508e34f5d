#pragma once

#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"

namespace vexmo {

// A window onto content that may be larger: dragged, flung, pulled beyond its ends and turned by a wheel. The content
// is a part below it that moves within its parent; a view file that names none gets one.
class ScrollView : public Component, public DragHandler, public WheelHandler {
 public:
  static constexpr int order = 100;  // others move the content first

  bool IsHorizontal = false;
  bool IsVertical = true;
  bool IsElastic = true;
  bool HasInertia = true;

  // The normalised position, when it has changed.
  Event<Vector2> OnValueChanged;

  GameObject& Content() const { return *_content; }
  Vector2 ViewSize() const { return Content().Transform.ParentRect().Size(); }
  // How far the content can be scrolled, to the right and down.
  Vector2 ScrollSize() const;
  // How far it is scrolled: below 0 while it is pulled beyond its start.
  Vector2 Position() const;
  void SetPosition(Vector2 position);

  // From left to right 0 to 1, from the bottom to the top too: 1 is the top, and more while pulled beyond it.
  Vector2 NormalisedPosition() const;
  void SetNormalisedPosition(Vector2 position);
  float HorizontalShare() const { return NormalisedPosition().x; }
  float VerticalShare() const { return NormalisedPosition().y; }
  void SetHorizontalShare(float share) { SetNormalisedPosition({share, VerticalShare()}); }
  void SetVerticalShare(float share) { SetNormalisedPosition({HorizontalShare(), share}); }

  // Of the position, in units a second.
  Vector2 Velocity() const { return _velocity; }
  void SetVelocity(Vector2 velocity) { _velocity = velocity; }
  void StopMovement() { _velocity = {}; }
  bool IsDragged() const { return _isDragged; }

  void CompleteTemplate() override;
  void Awake() override { CompleteTemplate(); }
  void LateUpdate() override;
  void OnDisable() override;

  void OnDragReady(const PointerEvent& event) override;
  bool TakesDrag(const PointerEvent& event) override { return event.IsAcross() ? IsHorizontal : IsVertical; }
  void OnDragStart(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnDragEnd(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event, Vector2 notches) override;

  static constexpr auto Fields() {
    return FieldTable(Optional("content", &ScrollView::_content), Field("horizontal", &ScrollView::IsHorizontal),
                      Field("vertical", &ScrollView::IsVertical), Field("elastic", &ScrollView::IsElastic),
                      Field("inertia", &ScrollView::HasInertia));
  }

 private:
  void FollowFinger(double seconds);
  void Glide(double seconds);

  Ref<GameObject> _content;
  Vector2 _velocity;
  Vector2 _lastPosition;  // at the end of the last frame
  Vector2 _lastValue;
  bool _isDragged = false;
};

}  // namespace vexmo
