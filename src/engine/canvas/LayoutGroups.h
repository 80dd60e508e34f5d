/*
 * Declares the groups that place the children of an object in a row, a column or a grid. A group
 * is a worker and a source at once: in a line group, Measure adds up what the members ask for and
 * stores it per axis, SizeAlong hands that out, and Arrange reads it again to give the members
 * their places. So Measure has to run before Arrange on the same axis. The Fields tables also feed
 * the LayoutPrint, so a setting that is missing there can change without the print noticing.
 */
#pragma once

#include "engine/canvas/LayoutWorker.h"

namespace vexmo {

// In files [left, top, right, bottom], or one number for all.
struct Insets {
  // All four count inward from their edge, so right and bottom are positive as well.
  float left = 0;
  float top = 0;
  float right = 0;
  float bottom = 0;

  float Before(Axis axis) const { return axis == Axis::Horizontal ? left : top; }
  // What the padding takes from the length of an axis: left 5 and right 15 make 20.
  float Both(Axis axis) const { return axis == Axis::Horizontal ? left + right : top + bottom; }
  friend bool operator==(const Insets&, const Insets&) = default;

  // This table lets LayoutPrint::AddSettings step into the insets side by side; without it they
  // would reach the cast to a number, which doesn't compile for a struct.
  static constexpr auto Fields() {
    return FieldTable(Field("left", &Insets::left), Field("top", &Insets::top), Field("right", &Insets::right),
                      Field("bottom", &Insets::bottom));
  }
};
void ReadJson(const Json& json, Insets& insets);

// Listed row by row, so value % 3 is the column and value / 3 the row: Right is 5, thus column 2
// and row 1.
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

  Insets Padding;
  Place Alignment = Place::TopLeft;

  // Holds what was last stored with SetSizeAlong, so it is out of date from a change of the
  // members until the next Measure.
  LayoutSize SizeAlong(Axis axis) const override { return _sizes[static_cast<size_t>(axis)]; }
  // The children that take part.
  std::vector<GameObject*> Members() const;
  // Static, so that ListView can ask the same of its cells without being a group.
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
  // Indexed by the value of the Axis, so the two axes have to be 0 and 1.
  std::array<LayoutSize, 2> _sizes;
};

// One after the other. Members keep their own size unless the group controls it; then they get what they ask for, and
// those that are flexible, or all when the group expands them, share what is left over.
class LineLayoutGroup : public LayoutGroup {
 public:
  // Lies between neighbours only: three members have two gaps.
  float Spacing = 0;
  // Where an axis isn't controlled, the minimum and preferred size of a member are both its own
  // length, so it is neither squeezed nor stretched.
  bool ControlsWidth = false;
  bool ControlsHeight = false;
  // Raises the flexible share of each member to at least 1. Without control a member then gets a
  // wider slot, and Alignment places it inside.
  bool ExpandsWidth = false;
  bool ExpandsHeight = false;

  void Measure(Axis axis) override;
  void Arrange(Axis axis) override;
  // AddSettings takes the table of the static type, here with the settings of LayoutGroup
  // included. A subclass with further fields needs its own override, or they would be left out of
  // the print.
  void Describe(LayoutPrint& print) const override { print.AddSettings(*this); }

  static constexpr auto Fields() {
    using G = LineLayoutGroup;
    return ExtendFields<LayoutGroup>(Field("spacing", &G::Spacing), Field("controlWidth", &G::ControlsWidth),
                                     Field("controlHeight", &G::ControlsHeight), Field("expandWidth", &G::ExpandsWidth),
                                     Field("expandHeight", &G::ExpandsHeight));
  }

 protected:
  explicit LineLayoutGroup(Axis line) : _line(line) {}

 private:
  // Goes by the real axis, not by the direction of the line: ControlsWidth means the width in a
  // column too.
  bool Controls(Axis axis) const { return axis == Axis::Horizontal ? ControlsWidth : ControlsHeight; }
  LayoutSize SizeOfMember(const GameObject& member, Axis axis) const;
  void ArrangeLine(Axis axis);
  void ArrangeAcross(Axis axis);

  // Fixed at construction; Measure and Arrange compare the axis with it to choose between adding
  // up and taking the largest.
  const Axis _line;
};

class HorizontalLayoutGroup : public LineLayoutGroup {
 public:
  HorizontalLayoutGroup() : LineLayoutGroup(Axis::Horizontal) {}
};
class VerticalLayoutGroup : public LineLayoutGroup {
 public:
  VerticalLayoutGroup() : LineLayoutGroup(Axis::Vertical) {}
};

// Rows of cells of one size.
class GridLayoutGroup : public LayoutGroup {
 public:
  Vector2 CellSize{100, 100};
  Vector2 Spacing;
  int Columns = 0;  // 0: as many as fit

  void Measure(Axis axis) override;
  void Arrange(Axis axis) override;
  // Can't be shared through LayoutGroup, where *this would bring only the padding and the
  // alignment into the print.
  void Describe(LayoutPrint& print) const override { print.AddSettings(*this); }

  static constexpr auto Fields() {
    return ExtendFields<LayoutGroup>(Field("cell", &GridLayoutGroup::CellSize),
                                     Field("spacing", &GridLayoutGroup::Spacing),
                                     Field("columns", &GridLayoutGroup::Columns));
  }

 private:
  size_t ColumnCount() const;
  float LengthOf(size_t cells, Axis axis) const;
};

}  // namespace vexmo
