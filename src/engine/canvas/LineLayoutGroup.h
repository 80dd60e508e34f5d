#pragma once

#include "engine/canvas/LayoutGroup.h"

namespace vexmo {

// One after the other. Members keep their own size unless the group controls it; then they get what they ask for, and
// those that are flexible, or all when the group expands them, share what is left over.
class LineLayoutGroup : public LayoutGroup {
 public:
  float Spacing = 0;
  bool ControlsWidth = false;
  bool ControlsHeight = false;
  bool ExpandsWidth = false;
  bool ExpandsHeight = false;

  void Measure(Axis axis) override;
  void Arrange(Axis axis) override;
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
  bool Controls(Axis axis) const { return axis == Axis::Horizontal ? ControlsWidth : ControlsHeight; }
  LayoutSize SizeOfMember(const GameObject& member, Axis axis) const;
  void ArrangeLine(Axis axis);
  void ArrangeAcross(Axis axis);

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

}  // namespace vexmo
