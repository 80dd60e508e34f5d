/*
 * Draws sprites, shapes and raw textures into an object's rectangle. Image keeps its finished
 * texture in _drawn, with what it was made from in _source; Draw works out the area, has Prepare
 * renew the texture where something differs, and then draws it whole, in part or as a sector.
 * Prepare must come before each use of _drawn, as the drawing reads its texture, borders and
 * margins. RawImage keeps no such record and asks its material again at each drawing.
 */
#include "engine/canvas/Image.h"

#include <numbers>

#include "engine/objects/Register.h"
#include "engine/screen/Bitmaps.h"

namespace vexmo {

namespace {

// The largest rectangle of a picture's proportions, in the middle of the area.
Rect FitInside(const Rect& area, Vector2 picture) {
  // Without a real size there are no proportions, and the division below would fail. Otherwise a
  // 200 by 100 picture in a square of 100 gets scale 0.5 and lies 25 above the bottom.
  if (picture.x <= 0 || picture.y <= 0) return area;
  const float scale = std::min(area.width / picture.x, area.height / picture.y);
  const Vector2 size = picture * scale, centre = area.Centre();
  return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
}

int Pixels(float units, float density) { return std::max(1, static_cast<int>(std::lround(units * density))); }

}  // namespace

// Corners of a turned panel would show their seams.
bool Image::IsWhole(const Painter& painter) const {
  // The radial fan stretches one texture over the area and knows nothing of borders, so it can't
  // use a sliced one.
  return _fill == FillKind::Radial || !painter.Current().matrix.IsUpright();
}

bool Image::IsShadowApart(bool isWhole) const {
  return _shape && _shape->shadow && (HasEffects() || _material || (isWhole && !_sprite));
}

bool Image::IsUpToDate(Vector2 size, float density, bool isWhole) const {
  // A material can change while the pointer stays the same, so its state is compared as well.
  return _drawn.texture && _source.size == size && _source.density == density && _source.sprite == _sprite &&
         _source.shape == _shape && _source.material == _material &&
         (!_material || _source.materialState == _material->State()) && _source.isSliced == _isSliced &&
         _source.isWhole == isWhole && _source.isShadowApart == IsShadowApart(isWhole);
}

void Image::Prepare(const Painter& painter, Vector2 size) {
  const float density = _density.For(painter);
  const bool isWhole = IsWhole(painter);
  if (IsUpToDate(size, density, isWhole)) return;

  // While it grows, art is stretched; it is drawn anew at rest.
  const bool isGrowing = _drawn.texture && _sprite && !_shape && !_isSliced && _source.sprite == _sprite &&
                         _source.material == _material && !_source.shape && !_source.isSliced && size != _lastSize;
  // Stored before the return below, so that growth can end: a new size keeps the stretched art
  // once, and the same size at the next pass draws it anew.
  if (!painter.Trial()) _lastSize = size;
  if (isGrowing) return;
  _source = {_sprite,
             _shape,
             _material,
             _material ? _material->State() : 0,
             size,
             density,
             _isSliced,
             isWhole,
             IsShadowApart(isWhole)};
  Shape panel = _shape.value_or(Shape{});
  _shadow = {};
  // The shadow moves into a clear shape with the same corners. It is taken out of the local copy,
  // so that the panel doesn't draw it again, while _shape keeps it.
  if (_source.isShadowApart) {
    Shape shadow;
    shadow.radius = panel.radius;
    shadow.colour = {0, 0, 0, 0};
    shadow.shadow = std::exchange(panel.shadow, std::nullopt);
    _shadow = DrawShape(shadow, size, density, isWhole);
  }
  if (!_sprite) {
    _drawn = DrawShape(panel, size, density, isWhole);
  } else if (_shape) {
    _drawn = CutSprite(panel, size, density);
  } else if (_isSliced) {
    const Vector2 natural = _sprite->Size();
    const Borders& edges = _sprite->Edges();
    const TextureRef texture = _sprite->Picture(Pixels(natural.x, density), Pixels(natural.y, density));
    // Taken from the texture received, not the density asked for: 100 pixels for 50 units give 2,
    // and an edge of 8 becomes 16 pixels.
    const float pixels = static_cast<float>(texture->Width()) / std::max(1.f, natural.x);
    _drawn = {
        texture, {edges.left * pixels, edges.top * pixels, edges.right * pixels, edges.bottom * pixels}, {}, pixels};
  } else {
    _drawn = {_sprite->Picture(Pixels(size.x, density), Pixels(size.y, density)), {}, {}, density};
  }
  // Last, on the finished picture; a shadow is already apart by now and keeps its colour.
  if (_material) _drawn.texture = _material->Apply(_drawn.texture);
}

// The sprite covers the panel inside its border and loses what stands over.
DrawnPicture Image::CutSprite(const Shape& shape, Vector2 size, float density) const {
  DrawnPicture drawn = DrawShape(shape, size, density, true);
  Shape window;
  window.radius = shape.radius;
  // The inner corners share their centres with the outer ones: radius 20 with a border of 4 leaves
  // 16. A radius beyond half the size is cut to that half first.
  for (float& radius : window.radius.corners)
    radius = std::max(0.f, std::min({radius, size.x / 2, size.y / 2}) - shape.border);
  const Vector2 inside{size.x - 2 * shape.border, size.y - 2 * shape.border};
  // The border fills the whole panel, so nothing of the sprite would show.
  if (inside.x <= 0 || inside.y <= 0) return drawn;
  const DrawnPicture stencil = DrawShape(window, inside, density, true);
  Bitmap cut = stencil.texture->Pixels();
  const Vector2 natural = _sprite->Size();
  // The larger ratio covers the window: a 200 by 100 sprite over 100 by 100 pixels keeps its size
  // and loses 50 columns on either side.
  const float scale = std::max(static_cast<float>(cut.width) / natural.x, static_cast<float>(cut.height) / natural.y);
  const int width = Pixels(natural.x, scale), height = Pixels(natural.y, scale);
  const TextureRef picture = Resized(_sprite->Picture(width, height), width, height);
  for (int y = 0; y < cut.height; ++y)
    for (int x = 0; x < cut.width; ++x) {
      const uint32_t shown = picture->Pixels().At(std::clamp(x + (width - cut.width) / 2, 0, width - 1),
                                                  std::clamp(y + (height - cut.height) / 2, 0, height - 1));
      uint32_t& pixel = cut.At(x, y);
      // Colour comes from the sprite; the alphas of sprite and stencil are multiplied, so the
      // stencil's soft edge stays soft. 127 rounds the division.
      pixel = (shown & 0xffffff) | static_cast<uint32_t>((AlphaOf(shown) * AlphaOf(pixel) + 127) / 255) << 24;
    }
  Bitmap result = drawn.texture->Pixels();
  // Both pictures have margins round their shapes, which must be allowed for: with margins of 6
  // and 1, a border of 2 and density 2, the cut goes 14 pixels in.
  LayOver(result, cut,
          static_cast<int>(std::lround((drawn.margin.left + shape.border - stencil.margin.left) * density)),
          static_cast<int>(std::lround((drawn.margin.top + shape.border - stencil.margin.top) * density)));
  drawn.texture = std::make_shared<Texture>(std::move(result));
  return drawn;
}

Rect Image::DrawnArea() const {
  return _drawn.Area(_shadow.texture ? _shadow.Area(Transform().Rect()) : Transform().Rect());
}

Vector2 Image::PreferredSize() const { return _sprite ? _sprite->Size() : Vector2{-1, -1}; }

void Image::Draw(Painter& painter) {
  Rect area = painter.Current().area;
  if (area.width <= 0 || area.height <= 0 || _colour.a <= 0) return;
  if (_keepsAspect && _sprite) area = FitInside(area, _sprite->Size());
  const float amount = std::clamp(_amount, 0.f, 1.f);
  if (_fill != FillKind::None && amount <= 0) return;
  const bool isPlain = !_sprite && !_shape && !_material;
  if (_fill == FillKind::Horizontal || _fill == FillKind::Vertical) {
    // A width of 200 at 0.25 leaves 50, and origin 1 moves that part 150 to the right.
    Rect part = area;
    (_fill == FillKind::Horizontal ? part.width : part.height) *= amount;
    if (_origin == 1)
      (_fill == FillKind::Horizontal ? part.x : part.y) +=
          _fill == FillKind::Horizontal ? area.width - part.width : area.height - part.height;
    if (isPlain) return Fill(painter, part);
    if (!_sprite) {
      area = part;  // a panel keeps its round ends
    } else if (amount < 1) {
      Prepare(painter, area.Size());
      const Rect whole = _drawn.Area(area);
      const float width = static_cast<float>(_drawn.texture->Width()),
                  height = static_cast<float>(_drawn.texture->Height());
      // Cuts the sprite instead of squeezing it. Texture rows count from the top: the lowest
      // quarter of an area 100 high, drawn in 200 rows, starts at row 150 and takes 50.
      const Rect pixels{(part.x - whole.x) / whole.width * width,
                        (whole.Max().y - part.Max().y) / whole.height * height, part.width / whole.width * width,
                        part.height / whole.height * height};
      return DrawPart(painter, *_drawn.texture, pixels, part);
    }
  } else if (isPlain && _fill == FillKind::None) {
    return Fill(painter, area);
  }
  // A plain image with a radial fill comes here too; Prepare then draws a default Shape for the
  // fan to use.
  Prepare(painter, area.Size());
  if (_fill == FillKind::Radial && amount < 1) return DrawSector(painter, area);
  // Drawn first, to lie beneath, and given just the alpha, so that the image's colour doesn't tint
  // it.
  if (_shadow.texture)
    painter.DrawSliced(*_shadow.texture, _shadow.borders, _shadow.density, _shadow.Area(area), {1, 1, 1, _colour.a});
  DrawPicture(painter, *_drawn.texture, _drawn.borders, _drawn.density, _drawn.Area(area), _colour);
}

// A fan round the middle, from its origin by way of the corners it passes.
void Image::DrawSector(Painter& painter, const Rect& area) {
  constexpr float turn = 2 * std::numbers::pi_v<float>;
  // Origin 0 starts a quarter turn below the x axis, at the bottom; each further one adds a
  // quarter: right, top, left.
  const float start = turn / 4 * static_cast<float>(_origin - 1), sweep = turn * std::clamp(_amount, 0.f, 1.f);
  const Rect whole = _drawn.Area(area);
  std::vector<Vertex> vertices;
  const auto add = [&](Vector2 place) {  // from -1 to 1
    vertices.push_back(
        {whole.Centre() + place * whole.Size() * 0.5f, _colour, {place.x / 2 + 0.5f, 0.5f - place.y / 2}});
  };
  const auto edge = [&](float turned) {
    const float angle = start + (_isClockwise ? -turned : turned);
    const Vector2 way{std::cos(angle), std::sin(angle)};
    // Dividing by the longer component pushes the point out to the square's edge: 45 degrees lands
    // on the corner (1, 1).
    add(way * (1 / std::max(std::abs(way.x), std::abs(way.y))));
  };
  add({});
  edge(0);
  // The start lies in the middle of a side, so corners come at 45 degrees and every 90 after. Half
  // a turn passes those at 45 and 135 and ends at 180, which makes three triangles.
  for (float corner = turn / 8; corner < sweep; corner += turn / 4) edge(corner);
  edge(sweep);
  std::vector<int> indices;
  for (int i = 1; i + 1 < static_cast<int>(vertices.size()); ++i) indices.insert(indices.end(), {0, i, i + 1});
  DrawMesh(painter, _drawn.texture.get(), vertices, indices);
}

void ReadJson(const Json& json, TextureRef& texture) {
  SpriteRef sprite;
  ReadJson(json, sprite);
  texture = sprite ? sprite->Picture(Pixels(sprite->Size().x, 1), Pixels(sprite->Size().y, 1)) : nullptr;
}

void RawImage::Draw(Painter& painter) {
  if (!_texture || _texture->Width() == 0) return;
  _changed = _material ? _material->Apply(_texture) : _texture;
  const float width = static_cast<float>(_texture->Width()), height = static_cast<float>(_texture->Height());
  // Shares become pixels: 0.5 of a texture 400 wide is 200. The size is that of _texture, so a
  // material has to keep it for the part to fit.
  DrawPart(painter, *_changed, {_part.x * width, _part.y * height, _part.width * width, _part.height * height},
           painter.Current().area);
}

Vector2 RawImage::PreferredSize() const {
  return _texture ? Vector2{static_cast<float>(_texture->Width()), static_cast<float>(_texture->Height())}
                  : Vector2{-1, -1};
}

const Register<Image, RawImage> registered;

}  // namespace vexmo
