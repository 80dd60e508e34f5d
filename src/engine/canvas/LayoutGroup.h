#pragma once

#include "engine/canvas/LayoutWorker.h"

namespace vexmo {

// In files [left, top, right, bottom], or one number for all.
struct Insets {
  float left = 0;
  float top = 0;
  float right = 0;
  float bottom = 0;

  float Before(Axis axis) const { return axis == Axis::Horizontal ? left : top; }
  float Both(Axis axis) const { return axis == Axis::Horizontal ? left + right : top + bottom; }
  friend bool operator==(const Insets&, const Insets&) = default;

  static constexpr auto Fields() {
    return FieldTable(Field("left", &Insets::left), Field("top", &Insets::top), Field("right", &Insets::right),
                      Field("bottom", &Insets::bottom));
  }
};

void ReadJson(const Json& json, Insets& insets);

enum class Place { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

constexpr auto Enumerators(Place) {
  return std::to_array<std::pair<std::string_view, Place>>({{"top-left", Place::TopLeft},
                                                            {"top", Place::Top},
                                                            {"top-right", Place::TopRight},
                                                            {"left", Place::Left},
                                                            {"center", Place::Center},
                                                            {"right", Place::Right},
                                                            {"bottom-left", Place::BottomLeft},
                                                            {"bottom", Place::Bottom},
                                                            {"bottom-right", Place::BottomRight}});
}

// Places the active children of its object in their order.
class LayoutGroup : public LayoutWorker, public LayoutSource {
 public:
  static constexpr auto role = CanvasRole::Layout;

  static constexpr float Leap = 40;  // moved further than that, it may lie under a finger that is meant for another

  Insets Padding;
  Place Alignment = Place::TopLeft;

  LayoutSize SizeAlong(Axis axis) const override { return _sizes[static_cast<size_t>(axis)]; }
  // The children that take part.
  std::vector<GameObject*> Members() const;
  static bool HasMember(const GameObject& child);

  static constexpr auto Fields() {
    return FieldTable(Field("padding", &LayoutGroup::Padding), Field("align", &LayoutGroup::Alignment));
  }

 protected:
  void SetSizeAlong(Axis axis, const LayoutSize& size) { _sizes[static_cast<size_t>(axis)] = size; }
  // Where what takes `length` begins, from the left or the top.
  float StartOf(Axis axis, float length) const;
  float AlignmentAlong(Axis axis) const;
  static void PutAt(GameObject& member, Axis axis, float start, std::optional<float> length = {});

 private:
  std::array<LayoutSize, 2> _sizes;
};

}  // namespace vexmo
