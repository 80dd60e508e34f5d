#include <array>

#include "engine/canvas/Image.h"
#include "engine/canvas/Material.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

namespace {

float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }

}  // namespace

// Cuts the corners of the picture beside it, whatever it shows.
class RoundedCorners : public Component {
 public:
  // Each has a material of its own, since the rectangle is part of it.
  void Awake() override {
    _roundedCornersMaterial =
        _roundedCornersMaterial ? _roundedCornersMaterial->Copy() : std::make_shared<Material>(Effect::RoundedCorners);
    if (auto* image = GetComponent<Image>()) image->SetMaterial(_roundedCornersMaterial);
    if (auto* image = GetComponent<RawImage>()) image->SetMaterial(_roundedCornersMaterial);
    Refresh();
  }

  void OnRectChange() override { Refresh(); }

  static constexpr auto Fields() {
    using R = RoundedCorners;
    return FieldTable(Field("radiuses", &R::_radiuses), Field("material", &R::_roundedCornersMaterial));
  }

 private:
  void Refresh() {
    const auto radiusOf = [this](size_t corner) {
      return _radiuses.empty() ? 0 : _radiuses[std::min(corner, _radiuses.size() - 1)];
    };
    const float rx = radiusOf(0), ry = radiusOf(1), rz = radiusOf(2), rw = radiusOf(3);
    const Vector2 size = Transform().Size();

    // The rectangle that stands on its corner and touches all four arcs.
    constexpr float diagonal = 0.7071068f;
    constexpr Vector2 alongWidth{diagonal, -diagonal}, alongHeight{diagonal, diagonal};
    const float halfWidth = Dot({size.x, rx - size.y + rz}, alongWidth) / 2;
    const float halfHeight = Dot({size.x, size.y - rw - ry}, alongHeight) / 2;
    const Vector2 edge{rx - size.x / 2, size.y / 2};
    const Vector2 centre = edge + alongHeight * Dot({size.x - rx - ry, 0}, alongHeight) + alongWidth * halfWidth +
                           alongHeight * -halfHeight;

    _roundedCornersMaterial->Set("_rect2props", Material::Value{centre.x, centre.y, halfWidth, halfHeight});
    _roundedCornersMaterial->Set("_halfSize", Material::Value{size.x / 2, size.y / 2, 0, 0});
    _roundedCornersMaterial->Set("_r", Material::Value{rx, ry, rz, rw});
  }

  std::vector<float> _radiuses;  // from the upper left corner clockwise; one stands for all
  MaterialRef _roundedCornersMaterial;
};

const Register<RoundedCorners> registered;

}  // namespace vexmo::ui
