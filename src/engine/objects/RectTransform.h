#pragma once

#include "engine/core/Geometry.h"

namespace vexmo {

class GameObject;

// The smallest upright rectangle round one that is turned, stretched and moved.
Rect BoundsOf(const Matrix& matrix, const Rect& area);

// Where an object lies: a rectangle hung between two anchors of its parent's, turned and stretched about its pivot.
class RectTransform {
 public:
  explicit RectTransform(GameObject& object) : _object(object) {}

  Vector2 AnchorMin = {0.5f, 0.5f};  // shares of the parent's rectangle
  Vector2 AnchorMax = {0.5f, 0.5f};
  Vector2 Pivot = {0.5f, 0.5f};  // a share of the own rectangle
  Vector2 AnchoredPosition;      // of the pivot, from the same share of the anchors' span
  Vector2 SizeDelta;             // beyond the anchors' span
  Vector3 Scale = {1, 1, 1};
  Vector3 Rotation;  // degrees about each axis; without a Perspective, turns about x and y are seen as a narrowing

  // The own rectangle, its origin at the pivot.
  vexmo::Rect Rect() const;
  Vector2 Size() const;
  void SetSize(Vector2 size);  // keeps the anchors
  void SetWidth(float width);
  void SetHeight(float height);

  // Distances of the corners from the anchors.
  Vector2 OffsetMin() const { return AnchoredPosition - SizeDelta * Pivot; }
  Vector2 OffsetMax() const { return AnchoredPosition + SizeDelta * (Vector2{1, 1} - Pivot); }
  void SetOffsets(Vector2 min, Vector2 max);
  void StretchOverParent();

  // Of the pivot, from the parent's pivot.
  Vector3 LocalPosition() const;
  void SetLocalPosition(Vector3 position);

  // World space is the canvas, its origin in the lower left corner of the screen.
  Matrix LocalMatrix() const;
  Matrix WorldMatrix() const;
  Vector3 Position() const;
  void SetPosition(Vector3 position);
  Vector2 WorldScale() const;
  Vector3 WorldRotation() const;  // the own turns and those of all above, added up
  void SetWorldRotation(Vector3 degrees);
  // The smallest upright rectangle round the drawn one.
  vexmo::Rect WorldBounds() const { return BoundsOf(WorldMatrix(), Rect()); }
  // The same round this one and all active ones below it, in the space of another.
  vexmo::Rect TreeBoundsIn(const RectTransform& space) const;
  Vector2 ToLocal(Vector2 world) const { return WorldMatrix().Inverse() * world; }
  Vector2 ToWorld(Vector2 local) const { return WorldMatrix() * local; }
  bool ContainsWorldPoint(Vector2 world) const { return Rect().Contains(ToLocal(world)); }

  // All that makes it look the same below another parent.
  struct WorldPlace {
    Vector3 position, rotation;
    Vector2 scale, size;
  };
  WorldPlace InWorld() const { return {Position(), WorldRotation(), WorldScale(), Size()}; }
  void SetInWorld(const WorldPlace& place);

  // The same within a parent's rectangle that is already known: the canvas walks downwards.
  vexmo::Rect RectIn(const vexmo::Rect& parent) const;
  Matrix MatrixIn(const vexmo::Rect& parent) const;
  Matrix FacingMatrixIn(const vexmo::Rect& parent) const;  // as if it weren't turned about x and y

  // Of what this rectangle hangs in: the parent's, or the whole canvas.
  vexmo::Rect ParentRect() const;

  // From a view file: {"anchor": "top", "position": [0, -40], "size": [900, 120]}; anchors by name (center, top-left,
  // stretch, stretch-top …) or as numbers; with stretched sides "insets": [left, top, right, bottom].
  void Read(const Json& settings);
  void CopyFrom(const RectTransform& other);

 private:
  GameObject& _object;
  float _depth = 0;
};

// The size of the canvas, 1080 x 1920 unless the window says otherwise.
Vector2 CanvasSize();
Rect WholeCanvas();
void SetCanvasSize(Vector2 size);

}  // namespace vexmo
