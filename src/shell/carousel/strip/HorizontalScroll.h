#pragma once

#include "engine/input/PointerHandlers.h"

namespace vexmo::shell {

// Drags its content sideways, with resistance beyond the ends, inertia and a spring back.
class HorizontalScroll : public Component, public DragHandler {
 public:
  void OnDragReady(const PointerEvent& event) override;
  void OnDragStart(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnDragEnd(const PointerEvent& event) override;
  void Update() override;
  void OnDisable() override { _dragging = false; }

  static constexpr auto Fields() {
    using S = HorizontalScroll;
    return FieldTable(Field("container", &S::_container), Field("damping", &S::_damping),
                      Field("offsetDampingMax", &S::_offsetDampingMax), Field("snapForce", &S::_snapForce),
                      Field("maxSpeed", &S::_maxSpeed));
  }

 protected:
  void Turn(float notches);  // of a wheel, to the right above 0

 private:
  float& X() const { return _container->Transform.AnchoredPosition.x; }
  float RightBound() const;
  int CalculateContentOffset() const;
  float OvershootShare() const;  // of the overshoot at which resistance is greatest
  float GetDragDeltaWithDamping(float movement) const;
  void MoveX(float amount) { X() += amount; }
  void SetSpeed(float speed);
  void DampenSpeed(float steps);
  void SnapToSides(float steps);

  Ref<GameObject> _container;
  float _damping = 0.97f;  // each step
  float _offsetDampingMax = 500;
  float _snapForce = 0.25f;
  float _maxSpeed = 10000;
  bool _dragging = false;
  float _speed = 0;
};

}  // namespace vexmo::shell
