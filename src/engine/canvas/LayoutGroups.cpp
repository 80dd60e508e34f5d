/*
 * Measures and places children in rows, columns and grids, on top of helpers that pick the members
 * and set their rectangles. Measure adds up what the members ask for and stores it with
 * SetSizeAlong, where the group above and the group's own Arrange read it. Arrange then divides
 * the object's actual size, so Measure has to run first for an axis, and a grid's height needs its
 * width to be settled.
 */
#include "engine/canvas/LayoutGroups.h"

#include "engine/canvas/LayoutFitters.h"

namespace vexmo {

const RegisterComponent<HorizontalLayoutGroup> horizontalLayoutGroup("HorizontalLayoutGroup");
const RegisterComponent<VerticalLayoutGroup> verticalLayoutGroup("VerticalLayoutGroup");
const RegisterComponent<GridLayoutGroup> gridLayoutGroup("GridLayoutGroup");

void ReadJson(const Json& json, Insets& insets) {
  if (json.is_number()) {
    const float all = json.get<float>();
    insets = {all, all, all, all};
    return;
  }
  std::vector<float> sides;
  FromJson(json, sides);
  if (sides.size() != 4) throw JsonError("insets are left, top, right and bottom");
  insets = {sides[0], sides[1], sides[2], sides[3]};
}

bool LayoutGroup::HasMember(const GameObject& child) {
  if (!child.IsActive()) return false;
  const auto* element = child.GetComponent<LayoutElement>();
  return !element || !element->IgnoresLayout || !element->IsEnabled();
}

std::vector<GameObject*> LayoutGroup::Members() const {
  std::vector<GameObject*> members = Object().Children();
  std::erase_if(members, [](const GameObject* child) { return !HasMember(*child); });
  return members;
}

float LayoutGroup::AlignmentAlong(Axis axis) const {
  const int place = static_cast<int>(Alignment);
  return static_cast<float>(axis == Axis::Horizontal ? place % 3 : place / 3) / 2;
}

float LayoutGroup::StartOf(Axis axis, float length) const {
  const float room = Along(Transform().Size(), axis) - Padding.Both(axis);
  // Once padding is taken off, the alignment's share of the free room goes before the content: 100
  // of room, 40 of content and centred gives 30. Content that is too long makes this negative and
  // sticks out accordingly.
  return Padding.Before(axis) + (room - length) * AlignmentAlong(axis);
}

void LayoutGroup::PutAt(GameObject& member, Axis axis, float start, std::optional<float> length) {
  RectTransform& rect = member.Transform;
  const float size = length.value_or(Along(rect.Size(), axis));
  const float pivot = Along(rect.Pivot, axis);
  const bool isAcross = axis == Axis::Horizontal;
  // Anchored to the left or the top edge, so a later change of the parent's size doesn't stretch
  // the member.
  Along(rect.AnchorMin, axis) = Along(rect.AnchorMax, axis) = isAcross ? 0 : 1;
  Along(rect.SizeDelta, axis) = size;
  // Starts count downwards while y grows upwards: start 10, size 40 and pivot 0.5 give -30.
  Along(rect.AnchoredPosition, axis) = isAcross ? start + size * pivot : -start - size * (1 - pivot);
}

LayoutSize LineLayoutGroup::SizeOfMember(const GameObject& member, Axis axis) const {
  LayoutSize size = Layout::SizeOf(member, axis);
  if (!Controls(axis)) {
    const auto* fitter = member.GetComponent<ContentSizeFitter>();
    // The fitter is asked directly, since members are measured before any fitter has arranged its
    // object, whose size may be out of date.
    const auto fitted = fitter && fitter->IsActiveAndEnabled() ? fitter->LengthAlong(axis) : std::nullopt;
    const float own = fitted.value_or(Along(member.Transform.Size(), axis));
    size = {own, own, 0};
  }
  // Expanding gives each member at least one share. One whose size isn't controlled gets the share
  // as space around it.
  if (axis == Axis::Horizontal ? ExpandsWidth : ExpandsHeight) size.flexible = std::max(size.flexible, 1.f);
  return size;
}

void LineLayoutGroup::Measure(Axis axis) {
  LayoutSize all{0, 0, 0};
  const auto members = Members();
  for (const GameObject* member : members) {
    const LayoutSize size = SizeOfMember(*member, axis);
    if (axis == _line)
      all = {all.min + size.min, all.preferred + size.preferred, all.flexible + size.flexible};
    else
      all = {std::max(all.min, size.min), std::max(all.preferred, size.preferred),
             std::max(all.flexible, size.flexible)};
  }
  float extra = Padding.Both(axis);
  // Gaps lie only between members: three of 100 with spacing 10 and padding 5 on both sides ask
  // for 330.
  if (axis == _line && !members.empty()) extra += Spacing * static_cast<float>(members.size() - 1);
  SetSizeAlong(axis, {all.min + extra, all.preferred + extra, all.flexible});
}

void LineLayoutGroup::Arrange(Axis axis) { axis == _line ? ArrangeLine(axis) : ArrangeAcross(axis); }

void LineLayoutGroup::ArrangeLine(Axis axis) {
  const LayoutSize all = SizeAlong(axis);
  const float room = Along(Transform().Size(), axis);
  // Both sides include padding and spacing, so the difference is what the members can share. With
  // min 200, preferred 300 and room 250, ease is 0.5 and a member of 40 to 60 gets 50. Below min
  // they keep their min and run over.
  const float surplus = std::max(0.f, room - all.preferred);
  // Where it is too tight, everybody gives way between what he'd like and what he needs.
  const float ease = all.preferred > all.min ? std::clamp((room - all.min) / (all.preferred - all.min), 0.f, 1.f) : 1;
  // Alignment matters only if nobody takes the surplus. StartOf takes off the padding itself, so
  // it is removed here first.
  float at = surplus > 0 && all.flexible <= 0 ? StartOf(axis, all.preferred - Padding.Both(axis)) : Padding.Before(axis);
  for (GameObject* member : Members()) {
    const LayoutSize size = SizeOfMember(*member, axis);
    float length = Mix(size.min, size.preferred, ease);
    // A surplus of 60 between shares of 1 and 2 adds 20 and 40.
    if (all.flexible > 0) length += surplus * size.flexible / all.flexible;
    if (Controls(axis))
      PutAt(*member, axis, at, length);
    else
      PutAt(*member, axis, at + (length - size.min) * AlignmentAlong(axis), size.min);
    at += length + Spacing;
  }
}

void LineLayoutGroup::ArrangeAcross(Axis axis) {
  const float room = Along(Transform().Size(), axis) - Padding.Both(axis);
  for (GameObject* member : Members()) {
    const LayoutSize size = SizeOfMember(*member, axis);
    // A flexible member fills the room, others take at most that, but min wins: room 100,
    // preferred 140 and min 120 give 120.
    const float length =
        Controls(axis) ? std::max(size.min, size.flexible > 0 ? room : std::min(room, size.preferred)) : size.min;
    PutAt(*member, axis, StartOf(axis, length), length);
  }
}

float GridLayoutGroup::LengthOf(size_t cells, Axis axis) const {
  // Otherwise no cells would give a negative length, one spacing below zero.
  if (cells == 0) return 0;
  return static_cast<float>(cells) * (Along(CellSize, axis) + Along(Spacing, axis)) - Along(Spacing, axis);
}

size_t GridLayoutGroup::ColumnCount() const {
  if (Columns > 0) return static_cast<size_t>(Columns);
  // One spacing is added because the last column has none behind it: cells of 50 with 10 between
  // them in 170 make 180 / 60 = 3. The small addition keeps rounding from losing a column.
  const float room = Transform().Size().x - Padding.Both(Axis::Horizontal) + Spacing.x + 0.01f;
  return static_cast<size_t>(std::max(1.f, room / std::max(1.f, CellSize.x + Spacing.x)));
}

void GridLayoutGroup::Measure(Axis axis) {
  const size_t count = Members().size();
  float min = 0, preferred = 0;
  if (axis == Axis::Horizontal) {
    // Without a fixed number, one column is the least and all cells in one row are preferred.
    const size_t columns = Columns > 0 ? static_cast<size_t>(Columns) : 1;
    min = LengthOf(std::min(count, columns), axis);
    preferred = Columns > 0 ? min : LengthOf(count, axis);
  } else {
    const size_t columns = ColumnCount();
    // Rounds up, so 7 members in 3 columns need 3 rows.
    min = preferred = LengthOf((count + columns - 1) / columns, axis);
  }
  SetSizeAlong(axis, {min + Padding.Both(axis), preferred + Padding.Both(axis), 0});
}

void GridLayoutGroup::Arrange(Axis axis) {
  const auto members = Members();
  // With fewer members than columns, only the used ones are aligned. At least 1 remains, as the
  // lines below divide by it.
  const size_t columns = std::min(ColumnCount(), std::max<size_t>(1, members.size()));
  const bool isAcross = axis == Axis::Horizontal;
  const float start = StartOf(axis, LengthOf(isAcross ? columns : (members.size() + columns - 1) / columns, axis));
  for (size_t i = 0; i < members.size(); ++i) {
    // Fills row by row: with 3 columns, member 4 comes to column 1 of row 1, counted from 0.
    const float before = static_cast<float>(isAcross ? i % columns : i / columns);
    PutAt(*members[i], axis, start + before * (Along(CellSize, axis) + Along(Spacing, axis)), Along(CellSize, axis));
  }
}

}  // namespace vexmo
