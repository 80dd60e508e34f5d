#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Material.h"
#include "engine/canvas/Shape.h"
#include "engine/canvas/Sprite.h"

namespace vexmo {

enum class FillKind { None, Horizontal, Vertical, Radial };
constexpr auto Enumerators(FillKind) {
  return std::to_array<std::pair<std::string_view, FillKind>>({{"none", FillKind::None},
                                                               {"horizontal", FillKind::Horizontal},
                                                               {"vertical", FillKind::Vertical},
                                                               {"radial", FillKind::Radial}});
}

// A sprite, a drawn shape, or both: the sprite cut to the shape's corners, on its ground. Neither is a plain rectangle.
class Image : public Graphic {
 public:
  const SpriteRef& Sprite() const { return _sprite; }
  void SetSprite(SpriteRef sprite) { _sprite = std::move(sprite); }
  void SetSprite(const std::string& name) { SetSprite(vexmo::Sprite::Named(name)); }

  const std::optional<Shape>& Panel() const { return _shape; }
  void SetPanel(std::optional<Shape> shape) { _shape = std::move(shape); }

  // Null for none. Images that share one all change with it.
  const MaterialRef& Material() const { return _material; }
  void SetMaterial(MaterialRef material) { _material = std::move(material); }

  // How much of a filled image shows, from 0 to 1.
  float FillAmount() const { return _amount; }
  void SetFillAmount(float amount) { _amount = amount; }
  void SetFill(FillKind kind, int origin = 0, bool isClockwise = true) {
    _fill = kind;
    _origin = origin;
    _isClockwise = isClockwise;
  }

  void Draw(Painter& painter) override;
  Rect DrawnArea() const override;
  Vector2 PreferredSize() const override;

  static constexpr auto Fields() {
    return ExtendFields<Graphic>(
        Field("sprite", &Image::_sprite), Field("shape", &Image::_shape), Field("material", &Image::_material),
        Field("sliced", &Image::_isSliced), Field("keepAspect", &Image::_keepsAspect), Field("fill", &Image::_fill),
        Field("amount", &Image::_amount), Field("origin", &Image::_origin), Field("clockwise", &Image::_isClockwise));
  }

 protected:
  SpriteRef _sprite;
  std::optional<Shape> _shape;
  MaterialRef _material;
  bool _isSliced = false;  // the sprite's edges keep their size
  bool _keepsAspect = false;
  FillKind _fill = FillKind::None;
  float _amount = 1;
  int _origin = 0;  // 0 left or bottom, 1 right or top; of a radial one 0 bottom, 1 right, 2 top, 3 left
  bool _isClockwise = true;

 private:
  // What the texture was made from; anything else asks for a new one.
  struct Source {
    SpriteRef sprite;
    std::optional<Shape> shape;
    MaterialRef material;
    int materialState = 0;
    Vector2 size;
    float density = 0;
    bool isSliced = false;
    bool isWhole = false;
    bool isShadowApart = false;
  };
  bool IsWhole(const Painter& painter) const;
  bool IsShadowApart(bool isWhole) const;
  bool IsUpToDate(Vector2 size, float density, bool isWhole) const;
  void Prepare(const Painter& painter, Vector2 size);
  DrawnPicture CutSprite(const Shape& shape, Vector2 size, float density) const;
  void DrawSector(Painter& painter, const Rect& area);

  Source _source;
  Vector2 _lastSize;
  DrawnPicture _drawn;
  DrawnPicture _shadow;  // apart from the panel, where an effect or a material colours that one
  PixelDensity _density;
};

// In files: the name of art, taken at its own size, or null for none.
void ReadJson(const Json& json, TextureRef& texture);

// Shows a texture as it is: downloads, frames of a film, the blurred screen.
class RawImage : public Graphic {
 public:
  const TextureRef& Texture() const { return _texture; }
  void SetTexture(TextureRef texture) { _texture = std::move(texture); }
  // The part that shows, in shares of the texture, its first row at 0.
  void SetPart(const Rect& part) { _part = part; }
  const MaterialRef& Material() const { return _material; }
  void SetMaterial(MaterialRef material) { _material = std::move(material); }

  void Draw(Painter& painter) override;
  Vector2 PreferredSize() const override;

  static constexpr auto Fields() {
    return ExtendFields<Graphic>(Field("texture", &RawImage::_texture), Field("material", &RawImage::_material));
  }

 private:
  TextureRef _texture;
  TextureRef _changed;  // by the material
  MaterialRef _material;
  Rect _part{0, 0, 1, 1};
};

}  // namespace vexmo
