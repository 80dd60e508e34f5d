/*
 * Measures and arranges the members of a row or column. Along the line their sizes add up; across
 * it the largest counts. SizeOfMember is the one place that decides what a member asks for, and
 * both passes go through it, so their sums agree. ArrangeLine relies on the total that Measure
 * stored for the same axis.
 */
#include "engine/canvas/LineLayoutGroup.h"

#include "engine/canvas/ContentSizeFitter.h"
#include "engine/objects/Register.h"

namespace vexmo {

LayoutSize LineLayoutGroup::SizeOfMember(const GameObject& member, Axis axis) const {
  LayoutSize size = Layout::SizeOf(member, axis);
  // Uncontrolled: an active fitter's length goes before the present size of the transform. The
  // flexible part becomes 0, and only expanding below can raise it again.
  if (!Controls(axis)) {
    const auto* fitter = member.GetComponent<ContentSizeFitter>();
    const auto fitted = fitter && fitter->IsActiveAndEnabled() ? fitter->LengthAlong(axis) : std::nullopt;
    const float own = fitted.value_or(Along(member.Transform.Size(), axis));
    size = {own, own, 0};
  }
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
  // Goes into the minimum and the preferred size alike, so it cancels out in the difference that
  // ArrangeLine divides by. Members of 50 to 100 and 30 to 60, with spacing 10 and padding 5 on
  // both sides, give 100 to 180.
  float extra = Padding.Both(axis);
  if (axis == _line && !members.empty()) extra += Spacing * static_cast<float>(members.size() - 1);
  SetSizeAlong(axis, {all.min + extra, all.preferred + extra, all.flexible});
}

void LineLayoutGroup::Arrange(Axis axis) { axis == _line ? ArrangeLine(axis) : ArrangeAcross(axis); }

void LineLayoutGroup::ArrangeLine(Axis axis) {
  const LayoutSize all = SizeAlong(axis);
  const float room = Along(Transform().Size(), axis);
  const float surplus = std::max(0.f, room - all.preferred);
  // Where it is too tight, everybody gives way between what he'd like and what he needs.
  const float ease = all.preferred > all.min ? std::clamp((room - all.min) / (all.preferred - all.min), 0.f, 1.f) : 1;
  // With room to spare and nobody to take it, the line is aligned as one block. StartOf gets its
  // length without the padding, which the preferred size includes.
  float at =
      surplus > 0 && all.flexible <= 0 ? StartOf(axis, all.preferred - Padding.Both(axis)) : Padding.Before(axis);
  for (GameObject* member : Members()) {
    const LayoutSize size = SizeOfMember(*member, axis);
    // For the 100 to 180 above, a room of 140 makes ease 0.5 and the lengths 75 and 45; with gap
    // and padding that is 140 again. Below 100 ease stays 0, and the line runs over the end.
    float length = Mix(size.min, size.preferred, ease);
    // A surplus of 60 with flexible shares of 1 and 2 is split into 20 and 40.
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
    // In a room of 100, a preferred 60 stays 60, a flexible member gets 100, and a minimum of 120
    // wins over the room.
    const float length =
        Controls(axis) ? std::max(size.min, size.flexible > 0 ? room : std::min(room, size.preferred)) : size.min;
    PutAt(*member, axis, StartOf(axis, length), length);
  }
}

const Register<HorizontalLayoutGroup, VerticalLayoutGroup> registered;

}  // namespace vexmo
