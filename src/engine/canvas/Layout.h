#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo {

enum class Axis { Horizontal, Vertical };

inline float& Along(Vector2& vector, Axis axis) { return axis == Axis::Horizontal ? vector.x : vector.y; }
inline float Along(const Vector2& vector, Axis axis) { return axis == Axis::Horizontal ? vector.x : vector.y; }

// What is asked of a layout along one axis; below 0 where nobody minds.
struct LayoutSize {
  float min = -1;
  float preferred = -1;
  float flexible = -1;  // the share of what is left over
};

// A component that says how large its object should be; it has `role = CanvasRole::Layout`. Graphics do so by their
// PreferredSize.
class LayoutSource {
 public:
  virtual ~LayoutSource() = default;
  virtual LayoutSize SizeAlong(Axis axis) const = 0;
  virtual int LayoutPriority() const { return 0; }  // the highest one is heard; below 0 it is passed over
};

// Groups and fitters are at work at the end of each frame, where something has changed. Trees without them cost
// nothing.
class Layout {
 public:
  // What an object's components ask for, at least 0. Groups answer as of the last layout.
  static LayoutSize SizeOf(const GameObject& object, Axis axis);
  static float PreferredWidth(const GameObject& object) { return SizeOf(object, Axis::Horizontal).preferred; }
  static float PreferredHeight(const GameObject& object) { return SizeOf(object, Axis::Vertical).preferred; }

  // Doesn't wait for the end of the frame: this object and all below it have their sizes when this returns.
  static void Now(GameObject& object);
  static void Step();
};

// Speaks for its object in place of the other components, or takes it out of its group's row.
class LayoutElement : public Component, public LayoutSource {
 public:
  static constexpr auto role = CanvasRole::Layout;

  Vector2 MinSize{-1, -1};
  Vector2 PreferredSize{-1, -1};
  Vector2 FlexibleSize{-1, -1};
  int Priority = 1;
  bool IgnoresLayout = false;

  LayoutSize SizeAlong(Axis axis) const override {
    return {Along(MinSize, axis), Along(PreferredSize, axis), Along(FlexibleSize, axis)};
  }
  int LayoutPriority() const override { return Priority; }

  static constexpr auto Fields() {
    return FieldTable(Field("min", &LayoutElement::MinSize), Field("preferred", &LayoutElement::PreferredSize),
                      Field("flexible", &LayoutElement::FlexibleSize), Field("priority", &LayoutElement::Priority),
                      Field("ignore", &LayoutElement::IgnoresLayout));
  }
};

}  // namespace vexmo
