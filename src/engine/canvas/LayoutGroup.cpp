/*
 * Holds what the layout groups share: reading insets, choosing the children that take part, and
 * turning an alignment into a start and a start into a child's anchors and position.
 */
#include "engine/canvas/LayoutGroup.h"

namespace vexmo {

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
  // An element takes its object out of the row only while it is enabled itself.
  return !element || !element->IgnoresLayout || !element->IsEnabled();
}

std::vector<GameObject*> LayoutGroup::Members() const {
  std::vector<GameObject*> members = Object().Children();
  std::erase_if(members, [](const GameObject* child) { return !HasMember(*child); });
  return members;
}

float LayoutGroup::AlignmentAlong(Axis axis) const {
  const int place = static_cast<int>(Alignment);
  // Relies on the order of Place, three to a row: Bottom is 7, so 7 % 3 = 1 gives 0.5 across and 7
  // / 3 = 2 gives 1 down.
  return static_cast<float>(axis == Axis::Horizontal ? place % 3 : place / 3) / 2;
}

float LayoutGroup::StartOf(Axis axis, float length) const {
  const float room = Along(Transform().Size(), axis) - Padding.Both(axis);
  return Padding.Before(axis) + (room - length) * AlignmentAlong(axis);
}

void LayoutGroup::PutAt(GameObject& member, Axis axis, float start, std::optional<float> length) {
  RectTransform& rect = member.Transform;
  const float size = length.value_or(Along(rect.Size(), axis));
  const float pivot = Along(rect.Pivot, axis);
  const bool isAcross = axis == Axis::Horizontal;
  Along(rect.AnchorMin, axis) = Along(rect.AnchorMax, axis) = isAcross ? 0 : 1;
  Along(rect.SizeDelta, axis) = size;
  const float place = isAcross ? start + size * pivot : -start - size * (1 - pivot);
  // Compares the old place with the new one along this axis; only a move of more than Leap makes
  // the member stand anew.
  if (std::abs(std::exchange(Along(rect.AnchoredPosition, axis), place) - place) > Leap) member.StandAnew();
}

}  // namespace vexmo
