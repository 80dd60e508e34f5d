#include "engine/objects/RectTransform.h"

#include <numbers>

#include "engine/core/ProcessWide.h"
#include "engine/objects/GameObject.h"

namespace vexmo {

namespace {

struct CanvasExtent {
  Vector2 size = {1080, 1920};
};

struct NamedAnchor {
  std::string_view name;
  Vector2 min;
  Vector2 max;
};
constexpr Vector2 middle{0.5f, 0.5f};
constexpr NamedAnchor anchors[] = {
    {"center", middle, middle},
    {"top", {0.5f, 1}, {0.5f, 1}},
    {"bottom", {0.5f, 0}, {0.5f, 0}},
    {"left", {0, 0.5f}, {0, 0.5f}},
    {"right", {1, 0.5f}, {1, 0.5f}},
    {"top-left", {0, 1}, {0, 1}},
    {"top-right", {1, 1}, {1, 1}},
    {"bottom-left", {0, 0}, {0, 0}},
    {"bottom-right", {1, 0}, {1, 0}},
    {"stretch", {0, 0}, {1, 1}},
    {"stretch-top", {0, 1}, {1, 1}},
    {"stretch-middle", {0, 0.5f}, {1, 0.5f}},
    {"stretch-bottom", {0, 0}, {1, 0}},
    {"stretch-left", {0, 0}, {0, 1}},
    {"stretch-center", {0.5f, 0}, {0.5f, 1}},
    {"stretch-right", {1, 0}, {1, 1}},
};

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
                      Field("offsetMin", &S::offsetMin), Field("offsetMax", &S::offsetMax),
                      Field("insets", &S::insets), Field("scale", &S::scale), Field("rotation", &S::rotation));
  }
};

float Radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }

}  // namespace

Vector2 CanvasSize() { return ProcessWide<CanvasExtent>().size; }
void SetCanvasSize(Vector2 size) { ProcessWide<CanvasExtent>().size = size; }

Rect RectTransform::ParentRect() const {
  if (const GameObject* parent = _object.Parent()) return parent->Transform.Rect();
  const Vector2 canvas = CanvasSize();
  return {0, 0, canvas.x, canvas.y};
}

Rect RectTransform::Rect() const {
  const Vector2 size = Size();
  return {-Pivot.x * size.x, -Pivot.y * size.y, size.x, size.y};
}

Vector2 RectTransform::Size() const {
  if (AnchorMin.x == AnchorMax.x && AnchorMin.y == AnchorMax.y) return SizeDelta;
  return (AnchorMax - AnchorMin) * ParentRect().Size() + SizeDelta;
}

void RectTransform::SetSize(Vector2 size) { SizeDelta = size - (AnchorMax - AnchorMin) * ParentRect().Size(); }
void RectTransform::SetWidth(float width) { SetSize({width, Size().y}); }
void RectTransform::SetHeight(float height) { SetSize({Size().x, height}); }

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
  SizeDelta = max - min;
  AnchoredPosition = min + SizeDelta * Pivot;
}

void RectTransform::StretchOverParent() {
  AnchorMin = {0, 0};
  AnchorMax = {1, 1};
  SetOffsets({}, {});
}

void RectTransform::SetPivotInPlace(Vector2 pivot) {
  const Vector2 way = (pivot - Pivot) * Size();
  const Matrix local = LocalMatrix();
  const Vector3 position = LocalPosition();
  Pivot = pivot;
  SetLocalPosition({position.x + local.a * way.x + local.c * way.y, position.y + local.b * way.x + local.d * way.y,
                    position.z});
}

namespace {
Vector2 PlaceIn(const Rect& parent, const RectTransform& own) {
  const Vector2 min = parent.Min() + own.AnchorMin * parent.Size(), max = parent.Min() + own.AnchorMax * parent.Size();
  return min + (max - min) * own.Pivot + own.AnchoredPosition;
}
}  // namespace

Vector3 RectTransform::LocalPosition() const { return {PlaceIn(ParentRect(), *this), _depth}; }

void RectTransform::SetLocalPosition(Vector3 position) {
  AnchoredPosition += Vector2(position) - Vector2(LocalPosition());
  _depth = position.z;
}

Matrix RectTransform::LocalMatrix() const { return MatrixIn(ParentRect()); }

Rect RectTransform::RectIn(const vexmo::Rect& parent) const {
  const Vector2 size = (AnchorMax - AnchorMin) * parent.Size() + SizeDelta;
  return {-Pivot.x * size.x, -Pivot.y * size.y, size.x, size.y};
}

Matrix RectTransform::MatrixIn(const vexmo::Rect& parent) const {
  const Vector2 at = PlaceIn(parent, *this);
  float width = Scale.x, height = Scale.y;
  if (Rotation.y != 0) width *= std::cos(Radians(Rotation.y));
  if (Rotation.x != 0) height *= std::cos(Radians(Rotation.x));
  if (Rotation.z == 0) return {width, 0, 0, height, at.x, at.y};
  const float sine = std::sin(Radians(Rotation.z)), cosine = std::cos(Radians(Rotation.z));
  return {cosine * width, sine * width, -sine * height, cosine * height, at.x, at.y};
}

Matrix RectTransform::WorldMatrix() const {
  const GameObject* parent = _object.Parent();
  return parent ? parent->Transform.WorldMatrix() * LocalMatrix() : LocalMatrix();
}

Vector3 RectTransform::Position() const {
  const Matrix world = WorldMatrix();
  return {world.x, world.y, _depth};
}

void RectTransform::SetPosition(Vector3 position) {
  const GameObject* parent = _object.Parent();
  SetLocalPosition({parent ? parent->Transform.ToLocal(position) : Vector2(position), position.z});
}

Vector2 RectTransform::WorldScale() const {
  const Matrix world = WorldMatrix();
  return {std::hypot(world.a, world.b), std::hypot(world.c, world.d)};
}

Rect RectTransform::WorldBounds() const {
  const Matrix world = WorldMatrix();
  const vexmo::Rect own = Rect();
  Vector2 min = world * own.Min(), max = min;
  for (const Vector2 corner : {Vector2{own.Max().x, own.y}, own.Max(), Vector2{own.x, own.Max().y}}) {
    const Vector2 point = world * corner;
    min = {std::min(min.x, point.x), std::min(min.y, point.y)};
    max = {std::max(max.x, point.x), std::max(max.y, point.y)};
  }
  return {min.x, min.y, max.x - min.x, max.y - min.y};
}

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
    ForEachField<RectSettings>([&](const auto& field) { isKnown |= field.name == name; });
    if (!isKnown) throw JsonError("rect: unknown setting " + name);
  }
  RectSettings settings;
  FromJson(json, settings);
  if (!settings.anchor.empty()) {
    const auto* found = std::find_if(std::begin(anchors), std::end(anchors),
                                     [&](const NamedAnchor& each) { return each.name == settings.anchor; });
    if (found == std::end(anchors)) throw JsonError("rect: no anchor is named " + settings.anchor);
    AnchorMin = found->min;
    AnchorMax = found->max;
    Pivot = (found->min + found->max) * 0.5f;
  }
  if (settings.anchorMin) AnchorMin = *settings.anchorMin;
  if (settings.anchorMax) AnchorMax = *settings.anchorMax;
  if (settings.pivot) Pivot = *settings.pivot;
  if (settings.size) SizeDelta = *settings.size;
  if (settings.position) AnchoredPosition = *settings.position;
  if (settings.insets) {
    const auto& sides = *settings.insets;
    if (sides.size() != 4) throw JsonError("rect: insets are left, top, right and bottom");
    const bool isWide = AnchorMin.x != AnchorMax.x, isHigh = AnchorMin.y != AnchorMax.y;
    const Vector2 min = OffsetMin(), max = OffsetMax();
    SetOffsets({isWide ? sides[0] : min.x, isHigh ? sides[3] : min.y},
               {isWide ? -sides[2] : max.x, isHigh ? -sides[1] : max.y});
  }
  if (settings.offsetMin || settings.offsetMax)
    SetOffsets(settings.offsetMin.value_or(OffsetMin()), settings.offsetMax.value_or(OffsetMax()));
  if (json.contains("scale")) Scale = settings.scale;
  if (settings.rotation) {
    if (settings.rotation->is_number())
      Rotation = {0, 0, settings.rotation->get<float>()};
    else
      ReadJson(*settings.rotation, Rotation);
  }
}

}  // namespace vexmo
