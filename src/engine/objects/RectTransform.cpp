/*
 * Works out where a rect lies from its anchors, pivot, offsets, scale and rotation, and turns
 * wanted sizes and places back into those values. Results aren't stored: sizes and matrices are
 * computed anew on each call, asking up through the parents to the canvas where needed, so a
 * change above shows at once. Read applies JSON settings in a fixed order, since later ones build
 * on earlier ones.
 */
#include "engine/objects/RectTransform.h"

#include <numbers>

#include "engine/core/ProcessWide.h"
#include "engine/objects/GameObject.h"

namespace vexmo {

namespace {

struct CanvasExtent {
  Vector2 size = {1080, 1920};
};

// Anchors are fractions of the parent's rect, with y = 1 at the top. Where min and max are equal
// on an axis the rect hangs on a point; where they differ it stretches with the parent.
struct NamedAnchor {
  std::string_view name;
  Vector2 min;
  Vector2 max;
};
constexpr Vector2 Middle{0.5f, 0.5f};
constexpr NamedAnchor Anchors[] = {
    {"center", Middle, Middle},         {"top", {0.5f, 1}, {0.5f, 1}},    {"bottom", {0.5f, 0}, {0.5f, 0}},
    {"left", {0, 0.5f}, {0, 0.5f}},     {"right", {1, 0.5f}, {1, 0.5f}},  {"top-left", {0, 1}, {0, 1}},
    {"top-right", {1, 1}, {1, 1}},      {"bottom-left", {0, 0}, {0, 0}},  {"bottom-right", {1, 0}, {1, 0}},
    {"stretch", {0, 0}, {1, 1}},        {"stretch-top", {0, 1}, {1, 1}},  {"stretch-middle", {0, 0.5f}, {1, 0.5f}},
    {"stretch-bottom", {0, 0}, {1, 0}}, {"stretch-left", {0, 0}, {0, 1}}, {"stretch-center", {0.5f, 0}, {0.5f, 1}},
    {"stretch-right", {1, 0}, {1, 1}},
};

// The optionals tell an absent setting from a given one, so that Read leaves alone what the JSON
// doesn't name.
struct RectSettings {
  std::string anchor;
  std::optional<Vector2> anchorMin, anchorMax, pivot, position, size, offsetMin, offsetMax;
  std::optional<std::vector<float>> insets;
  Vector3 scale = {1, 1, 1};
  std::optional<Json> rotation;

  static constexpr auto Fields() {
    using S = RectSettings;
    return FieldTable(Field("anchor", &S::anchor), Field("anchorMin", &S::anchorMin), Field("anchorMax", &S::anchorMax),
                      Field("pivot", &S::pivot), Field("position", &S::position), Field("size", &S::size),
                      Field("offsetMin", &S::offsetMin), Field("offsetMax", &S::offsetMax), Field("insets", &S::insets),
                      Field("scale", &S::scale), Field("rotation", &S::rotation));
  }
};

float Radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }

}  // namespace

Rect BoundsOf(const Matrix& matrix, const Rect& area) {
  const Vector2 a = matrix * area.Min(), b = matrix * area.Max();
  // Two corners are enough for an upright matrix and sides that aren't negative. Otherwise any
  // corner may end up outermost, so all four are mapped: a square of side 2 turned by 45 degrees
  // has bounds about 2.83 wide.
  if (matrix.IsUpright() && area.width >= 0 && area.height >= 0) return {a.x, a.y, b.x - a.x, b.y - a.y};
  const Vector2 c = matrix * Vector2{area.x, area.Max().y}, d = matrix * Vector2{area.Max().x, area.y};
  const Vector2 min{std::min({a.x, b.x, c.x, d.x}), std::min({a.y, b.y, c.y, d.y})};
  const Vector2 max{std::max({a.x, b.x, c.x, d.x}), std::max({a.y, b.y, c.y, d.y})};
  return {min.x, min.y, max.x - min.x, max.y - min.y};
}

Vector2 CanvasSize() { return ProcessWide<CanvasExtent>().size; }
Rect WholeCanvas() { return {0, 0, CanvasSize().x, CanvasSize().y}; }
void SetCanvasSize(Vector2 size) { ProcessWide<CanvasExtent>().size = size; }

Rect RectTransform::ParentRect() const {
  const GameObject* parent = _object.Parent();
  return parent ? parent->Transform.Rect() : WholeCanvas();
}

// In its own space, where the pivot is the origin: 200 by 100 with a pivot in the middle gives
// -100, -50, 200, 100.
Rect RectTransform::Rect() const {
  const Vector2 size = Size();
  return {-Pivot.x * size.x, -Pivot.y * size.y, size.x, size.y};
}

Vector2 RectTransform::Size() const {
  // Without stretching the parent's size would be multiplied by zero, so the way up through the
  // parents is spared.
  if (AnchorMin.x == AnchorMax.x && AnchorMin.y == AnchorMax.y) return SizeDelta;
  return (AnchorMax - AnchorMin) * ParentRect().Size() + SizeDelta;
}

// The reverse of Size: stretched fully over a parent 1000 wide, a width of 900 becomes a SizeDelta
// of -100.
void RectTransform::SetSize(Vector2 size) { SizeDelta = size - (AnchorMax - AnchorMin) * ParentRect().Size(); }
void RectTransform::SetWidth(float width) { SetSize({width, Size().y}); }
void RectTransform::SetHeight(float height) { SetSize({Size().x, height}); }

// The offsets run from the anchors' corners to the rect's own. With a middle pivot, min (10, 20)
// and max (-30, -40) give a SizeDelta of (-40, -60) and an AnchoredPosition of (-10, -10).
void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
  SizeDelta = max - min;
  AnchoredPosition = min + SizeDelta * Pivot;
}

void RectTransform::StretchOverParent() {
  AnchorMin = {0, 0};
  AnchorMax = {1, 1};
  SetOffsets({}, {});
}

namespace {
// The pivot's place in the parent's space: the point between the anchors in the pivot's
// proportion, moved by AnchoredPosition. SizeDelta has no part in it, so resizing leaves the pivot
// where it is.
Vector2 PlaceIn(const Rect& parent, const RectTransform& own) {
  const Vector2 min = parent.Min() + own.AnchorMin * parent.Size(), max = parent.Min() + own.AnchorMax * parent.Size();
  return min + (max - min) * own.Pivot + own.AnchoredPosition;
}
}  // namespace

Vector3 RectTransform::LocalPosition() const { return {PlaceIn(ParentRect(), *this), _depth}; }

void RectTransform::SetLocalPosition(Vector3 position) {
  // AnchoredPosition is simply added in PlaceIn, so shifting it by the difference is enough,
  // whatever the anchors are.
  AnchoredPosition += Vector2(position) - Vector2(LocalPosition());
  _depth = position.z;
}

Matrix RectTransform::LocalMatrix() const { return MatrixIn(ParentRect()); }

// The same sums as Size and Rect, but with a parent rect that the caller already has, without
// asking the parents.
Rect RectTransform::RectIn(const vexmo::Rect& parent) const {
  const Vector2 size = (AnchorMax - AnchorMin) * parent.Size() + SizeDelta;
  return {-Pivot.x * size.x, -Pivot.y * size.y, size.x, size.y};
}

// Scales first, then turns about z, then moves the pivot to its place.
Matrix RectTransform::FacingMatrixIn(const vexmo::Rect& parent) const {
  const Vector2 at = PlaceIn(parent, *this);
  if (Rotation.z == 0) return {Scale.x, 0, 0, Scale.y, at.x, at.y};
  const float sine = std::sin(Radians(Rotation.z)), cosine = std::cos(Radians(Rotation.z));
  return {cosine * Scale.x, sine * Scale.x, -sine * Scale.y, cosine * Scale.y, at.x, at.y};
}

Matrix RectTransform::MatrixIn(const vexmo::Rect& parent) const {
  const Matrix facing = FacingMatrixIn(parent);
  if (Rotation.x == 0 && Rotation.y == 0) return facing;
  // A turn about x or y only narrows the flat picture by its cosine: 60 degrees about y halve the
  // width, 90 leave none, 180 mirror it. Standing on the right, it applies before the turn about
  // z.
  return facing * Matrix{std::cos(Radians(Rotation.y)), 0, 0, std::cos(Radians(Rotation.x))};
}

Matrix RectTransform::WorldMatrix() const {
  const GameObject* parent = _object.Parent();
  return parent ? parent->Transform.WorldMatrix() * LocalMatrix() : LocalMatrix();
}

Vector3 RectTransform::Position() const {
  const Matrix world = WorldMatrix();
  // The depth is the object's own; those of its parents aren't added.
  return {world.x, world.y, _depth};
}

void RectTransform::SetPosition(Vector3 position) {
  const GameObject* parent = _object.Parent();
  SetLocalPosition({parent ? parent->Transform.ToLocal(position) : Vector2(position), position.z});
}

// The lengths of the matrix's two axes, so parents' scales and the narrowing of turns about x and
// y are included, but a mirroring sign is lost.
Vector2 RectTransform::WorldScale() const {
  const Matrix world = WorldMatrix();
  return {std::hypot(world.a, world.b), std::hypot(world.c, world.d)};
}

// Adds up the degrees angle by angle; SetWorldRotation subtracts the same sum of the parents.
Vector3 RectTransform::WorldRotation() const {
  const GameObject* parent = _object.Parent();
  return parent ? parent->Transform.WorldRotation() + Rotation : Rotation;
}

void RectTransform::SetWorldRotation(Vector3 degrees) {
  const GameObject* parent = _object.Parent();
  Rotation = parent ? degrees - parent->Transform.WorldRotation() : degrees;
}

Rect RectTransform::TreeBoundsIn(const RectTransform& space) const {
  const Matrix into = space.WorldMatrix().Inverse();
  const auto boundsOf = [&](const RectTransform& each) { return BoundsOf(into * each.WorldMatrix(), each.Rect()); };
  // Union needs a first rect to grow from, so its own bounds are taken even when it is inactive.
  // Inactive children are left out with all below them.
  vexmo::Rect bounds = boundsOf(*this);
  _object.ForEachBelow([&](const GameObject& each) { bounds = Union(bounds, boundsOf(each.Transform)); }, false);
  return bounds;
}

void RectTransform::SetInWorld(const WorldPlace& place) {
  SetSize(place.size);
  SetPosition(place.position);
  SetWorldRotation(place.rotation);
  // Measured last, because the rotation just set also changes the world scale. The ratio corrects
  // it: 2 wanted and 0.5 now multiplies Scale by 4.
  const Vector2 now = WorldScale();
  // No factor can bring a scale of zero to another size, so Scale stays as it is.
  if (now.x == 0 || now.y == 0) return;
  Scale.x *= place.scale.x / now.x;
  Scale.y *= place.scale.y / now.y;
}

// Copies the raw values, not the place: under a parent of another size they may give another rect.
void RectTransform::CopyFrom(const RectTransform& other) {
  AnchorMin = other.AnchorMin;
  AnchorMax = other.AnchorMax;
  Pivot = other.Pivot;
  AnchoredPosition = other.AnchoredPosition;
  SizeDelta = other.SizeDelta;
  Scale = other.Scale;
  Rotation = other.Rotation;
  _depth = other._depth;
}

void RectTransform::Read(const Json& json) {
  for (const auto& [name, value] : json.items()) {
    bool isKnown = false;
    // Names are compared with the field table before any member changes, so a misspelt one leaves
    // the rect untouched.
    ForEachField<RectSettings>([&](const auto& field) { isKnown |= field.name == name; });
    if (!isKnown) throw JsonError("rect: unknown setting " + name);
  }
  RectSettings settings;
  FromJson(json, settings);
  if (!settings.anchor.empty()) {
    const auto* found = std::find_if(std::begin(Anchors), std::end(Anchors),
                                     [&](const NamedAnchor& each) { return each.name == settings.anchor; });
    if (found == std::end(Anchors)) throw JsonError("rect: no anchor is named " + settings.anchor);
    AnchorMin = found->min;
    AnchorMax = found->max;
    // The pivot follows the anchor, "top-left" giving (0, 1) and "stretch-top" (0.5, 1), unless a
    // pivot of its own is set below.
    Pivot = (found->min + found->max) * 0.5f;
  }
  if (settings.anchorMin) AnchorMin = *settings.anchorMin;
  if (settings.anchorMax) AnchorMax = *settings.anchorMax;
  if (settings.pivot) Pivot = *settings.pivot;
  if (settings.size) SizeDelta = *settings.size;
  if (settings.position) AnchoredPosition = *settings.position;
  // Insets count inwards, so right and top turn negative, and they only touch stretched axes. With
  // "stretch-top", insets 10, 5, 20, 0 give x offsets of 10 and -20, while y keeps what size and
  // position gave it.
  if (settings.insets) {
    const auto& sides = *settings.insets;
    if (sides.size() != 4) throw JsonError("rect: insets are left, top, right and bottom");
    const bool isWide = AnchorMin.x != AnchorMax.x, isHigh = AnchorMin.y != AnchorMax.y;
    const Vector2 min = OffsetMin(), max = OffsetMax();
    SetOffsets({isWide ? sides[0] : min.x, isHigh ? sides[3] : min.y},
               {isWide ? -sides[2] : max.x, isHigh ? -sides[1] : max.y});
  }
  // Comes last and so wins over size, position and insets. If just one offset is given, the other
  // keeps its present value.
  if (settings.offsetMin || settings.offsetMax)
    SetOffsets(settings.offsetMin.value_or(OffsetMin()), settings.offsetMax.value_or(OffsetMax()));
  // This field has a default instead of being optional, so the JSON itself is asked; otherwise an
  // absent scale would reset it to 1.
  if (json.contains("scale")) Scale = settings.scale;
  if (settings.rotation) {
    // A plain number is a turn about z: 30 becomes (0, 0, 30).
    if (settings.rotation->is_number())
      Rotation = {0, 0, settings.rotation->get<float>()};
    else
      ReadJson(*settings.rotation, Rotation);
  }
}

}  // namespace vexmo
