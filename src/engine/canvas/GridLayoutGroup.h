/*
 * Declares a layout of equal cells in which Measure and Arrange share the column count and the
 * length of a run of cells, so that the size asked for and the places given follow one arithmetic.
 */
#pragma once

#include "engine/canvas/LayoutGroup.h"

namespace vexmo {

// Rows of cells of one size.
class GridLayoutGroup : public LayoutGroup {
 public:
  Vector2 CellSize{100, 100};
  Vector2 Spacing;
  int Columns = 0;  // 0: as many as fit

  void Measure(Axis axis) override;
  void Arrange(Axis axis) override;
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
