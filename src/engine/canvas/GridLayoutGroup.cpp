/*
 * Lays members out row by row in cells of one size. Measure reports the lengths of the whole grid,
 * and Arrange places the members along one axis at a time. With Columns at 0 the column count
 * comes from the present width, so the width must be settled before the vertical Measure.
 */
#include "engine/canvas/LayoutGroup.h"
#include "engine/objects/Register.h"

namespace vexmo {

// Rows of cells of one size.
class GridLayoutGroup : public LayoutGroup {
 public:
  Vector2 CellSize{100, 100};
  Vector2 Spacing;
  int Columns = 0;  // 0: as many as fit

  void Measure(Axis axis) override {
    const size_t count = Members().size();
    float min = 0, preferred = 0;
    if (axis == Axis::Horizontal) {
      const size_t columns = Columns > 0 ? static_cast<size_t>(Columns) : 1;
      min = LengthOf(std::min(count, columns), axis);
      preferred = Columns > 0 ? min : LengthOf(count, axis);
    } else {
      const size_t columns = ColumnCount();
      // Rounds up: 7 members in 3 columns make 9 / 3 = 3 rows.
      min = preferred = LengthOf((count + columns - 1) / columns, axis);
    }
    SetSizeAlong(axis, {min + Padding.Both(axis), preferred + Padding.Both(axis), 0});
  }

  void Arrange(Axis axis) override {
    const auto members = Members();
    // No more columns than members, so that StartOf gets the length really taken up; at least 1,
    // as it divides below.
    const size_t columns = std::min(ColumnCount(), std::max<size_t>(1, members.size()));
    const bool isAcross = axis == Axis::Horizontal;
    const float start = StartOf(axis, LengthOf(isAcross ? columns : (members.size() + columns - 1) / columns, axis));
    for (size_t i = 0; i < members.size(); ++i) {
      const float before = static_cast<float>(isAcross ? i % columns : i / columns);
      PutAt(*members[i], axis, start + before * (Along(CellSize, axis) + Along(Spacing, axis)), Along(CellSize, axis));
    }
  }

  void Describe(LayoutPrint& print) const override { print.AddSettings(*this); }

  static constexpr auto Fields() {
    return ExtendFields<LayoutGroup>(Field("cell", &GridLayoutGroup::CellSize),
                                     Field("spacing", &GridLayoutGroup::Spacing),
                                     Field("columns", &GridLayoutGroup::Columns));
  }

 private:
  size_t ColumnCount() const {
    if (Columns > 0) return static_cast<size_t>(Columns);
    // One spacing is added because none follows the last cell, and 0.01 absorbs rounding: 320
    // units with cells of 100 and 10 between hold 330.01 / 110, so 3.
    const float room = Transform().Size().x - Padding.Both(Axis::Horizontal) + Spacing.x + 0.01f;
    return static_cast<size_t>(std::max(1.f, room / std::max(1.f, CellSize.x + Spacing.x)));
  }

  float LengthOf(size_t cells, Axis axis) const {
    // Otherwise an empty grid would come out as minus one spacing.
    if (cells == 0) return 0;
    return static_cast<float>(cells) * (Along(CellSize, axis) + Along(Spacing, axis)) - Along(Spacing, axis);
  }
};

const Register<GridLayoutGroup> registered;

}  // namespace vexmo
