/*
 * Redirects drawing to a texture with a clear ground and then turns the result into a bitmap or
 * lays it on the ground below, cut round or projected. The constructor takes a target and points
 * the renderer at it; Leave gives the renderer back to the ground, and all ways of finishing go
 * through it. Laying down has two paths with the same purpose: a mesh where the device can blend
 * multiplied colours, and otherwise a loop over pixels read back. Sheets on one ground have to end
 * in reverse order of their making, as each restores the target it found.
 */
#include "engine/screen/Sheet.h"

#include <SDL2/SDL.h>

#include "engine/screen/Bitmaps.h"

// On a clear ground colours come out multiplied by their alpha. A graphics card lays them down as they are, on a mesh;
// the renderer in memory knows no such blending, and its pixels are at hand: there they are worked out one by one.

namespace vexmo {

namespace {

void MakePlain(Bitmap& multiplied) {
  for (uint32_t& pixel : multiplied.pixels) {
    // Full alpha would change nothing, and zero would divide by zero.
    if (AlphaOf(pixel) == 255 || AlphaOf(pixel) == 0) continue;
    const Colour colour = FromPixel(pixel);
    pixel = ToPixel({colour.r / colour.a, colour.g / colour.a, colour.b / colour.a, colour.a});
  }
}

// Two of the four parts at a time; the share is of 256.
uint32_t MixPixels(uint32_t from, uint32_t to, uint32_t share) {
  constexpr uint32_t pair = 0x00ff00ff;
  const auto mix = [&](int shift) {
    // Masking leaves 8 free bits above each part, and 255 * 256 still fits into the 16, so
    // neighbours don't spill into each other. A share of 128 between 0 and 200 gives 200 * 128 /
    // 256 = 100.
    return ((from >> shift & pair) * (256 - share) + (to >> shift & pair) * share) >> 8 & pair;
  };
  return mix(0) | mix(8) << 8;
}

// The middle of the first pixel is at a half. Outside it is clear.
uint32_t Sample(const Bitmap& bitmap, Vector2 place) {
  // These bounds keep the neighbour at + 1 inside the bitmap: with a width of 4, across stays
  // below 768, so the columns read are at most 2 and 3. Written as a negation, the test also turns
  // away places that aren't numbers.
  if (!(place.x > 0.5f && place.y > 0.5f && place.x < static_cast<float>(bitmap.width) - 0.5f &&
        place.y < static_cast<float>(bitmap.height) - 0.5f))
    return 0;
  const int across = static_cast<int>((place.x - 0.5f) * 256), down = static_cast<int>((place.y - 0.5f) * 256);
  const auto row = [&](int y) {
    return MixPixels(bitmap.At(across / 256, y), bitmap.At(across / 256 + 1, y), across % 256);
  };
  return MixPixels(row(down / 256), row(down / 256 + 1), down % 256);
}

}  // namespace

Sheet::Sheet(vexmo::Painter& ground, const Rect& area)
    : _ground(ground), _area(Covering(area)), _groundTarget(SDL_GetRenderTarget(ground._renderer)) {
  SDL_Renderer* renderer = _ground._renderer;
  SDL_Rect viewport;
  // Has to be read before the target changes, since the viewport belongs to the target.
  SDL_RenderGetViewport(renderer, &viewport);
  _groundWidth = viewport.w;
  _groundHeight = viewport.h;
  // May throw, and so comes before the renderer is touched: the ground then goes on as it was.
  TakeTarget();
  SDL_SetRenderTarget(renderer, _target.texture);
  // A little more than is used: smoothing looks at the neighbours.
  const SDL_Rect cleared{0, 0, _area.width + 2, _area.height + 2}, used{0, 0, _area.width, _area.height};
  SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
  // Blending a clear colour would leave the former drawing on a reused target; without blending it
  // is overwritten.
  SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_NONE);
  SDL_RenderFillRect(renderer, &cleared);
  SDL_RenderSetViewport(renderer, &used);
  _painter.emplace(renderer, _area.onCanvas, _ground._scale, _ground._density);
}

Sheet::~Sheet() {
  // Does nothing if the sheet was already read or laid down. Otherwise the target must be released
  // here, before another sheet may take it from the spare ones.
  Leave();
  Spare().push_back(_target);
}

// One for each depth at which sheets lie on each other. They end with their device.
std::vector<Sheet::Target>& Sheet::Spare() {
  static std::vector<Target> spare;
  return spare;
}

void Sheet::TakeTarget() {
  std::erase_if(Spare(), [](const Target& each) { return each.device != Texture::Device(); });
  if (!Spare().empty()) {
    _target = Spare().back();
    Spare().pop_back();
  }
  if (_target.width >= _area.width && _target.height >= _area.height) return;
  if (_target.texture) SDL_DestroyTexture(_target.texture);
  // Rounds up to a multiple of 128: 300 becomes 384, and 256 stays. Taking the larger of old and
  // new on both sides below keeps a target from shrinking when sheets of different shapes take
  // turns.
  const auto roomFor = [](int pixels) { return (pixels + 127) / 128 * 128; };  // for what is still growing
  const int width = std::max(_target.width, roomFor(_area.width)),
            height = std::max(_target.height, roomFor(_area.height));
  _target = {SDL_CreateTexture(_ground._renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width, height),
             width, height, Texture::Device()};
  if (!_target.texture) throw std::runtime_error(std::string("no sheet to draw on: ") + SDL_GetError());
  SDL_SetTextureScaleMode(_target.texture, SDL_ScaleModeLinear);
}

Vector2 Sheet::Area::MiddleOf(int x, int y) const {
  const float unit = onCanvas.width / static_cast<float>(width);
  // Rows count from the top, while the canvas counts upwards.
  return {onCanvas.x + (static_cast<float>(x) + 0.5f) * unit, onCanvas.Max().y - (static_cast<float>(y) + 0.5f) * unit};
}

// On the ground's grid, so that what is sharp there stays so.
Sheet::Area Sheet::Covering(const Rect& area) const {
  constexpr float slack = 0.01f;
  const Vector2 min = _ground.PixelAt(area.Min()), max = _ground.PixelAt(area.Max());
  // The slack absorbs rounding errors: an edge at 9.995 starts at pixel 10 instead of 9, and one
  // at 20.004 ends at 20 instead of 21.
  const float left = std::floor(min.x + slack), top = std::floor(max.y + slack);
  const float width = std::max(1.f, std::ceil(max.x - slack) - left),
              height = std::max(1.f, std::ceil(min.y - slack) - top);
  const float unit = 1 / _ground._scale;
  const Rect& view = _ground._view;
  return {{view.x + left * unit, view.Max().y - (top + height) * unit, width * unit, height * unit},
          static_cast<int>(width),
          static_cast<int>(height)};
}

void Sheet::Leave() {
  if (!_painter) return;
  _painter.reset();
  SDL_SetRenderTarget(_ground._renderer, _groundTarget);
  const SDL_Rect viewport{0, 0, _groundWidth, _groundHeight};
  // SDL brings back the window's viewport by itself, but a texture gets one over its whole size,
  // which can be larger than the part a sheet uses.
  if (_groundTarget) SDL_RenderSetViewport(_ground._renderer, &viewport);
  SDL_RenderSetClipRect(_ground._renderer, nullptr);
  // The painter's record of its clip no longer matches the renderer, so it is emptied and the
  // current clip set again.
  _ground._clip.reset();
  _ground.Set({.clip = _ground.Current().clip});
}

Bitmap Sheet::Read() {
  Bitmap bitmap(_area.width, _area.height);
  const SDL_Rect used{0, 0, _area.width, _area.height};
  // Reads from the current target, so it has to come before Leave. After that the sheet has no
  // painter and can't be drawn on or read again.
  SDL_RenderReadPixels(_ground._renderer, &used, SDL_PIXELFORMAT_ARGB8888, bitmap.pixels.data(), _area.width * 4);
  Leave();
  return bitmap;
}

Bitmap Sheet::Picture() {
  Bitmap bitmap = Read();
  MakePlain(bitmap);
  return bitmap;
}

bool Sheet::IsLaidDownByDevice() const {
  const SDL_BlendMode multiplied =
      SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                 SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
  // Asking and setting are one step: where this succeeds, the texture already has the blending
  // that LayDownMesh needs.
  return SDL_SetTextureBlendMode(_target.texture, multiplied) == 0;
}

void Sheet::LayDownMesh(std::span<const Corner> corners, std::span<const int> indices) {
  // One corner beyond the texture, by however little, and nothing is drawn.
  const auto share = [](float pixel, int length) { return std::clamp(pixel / static_cast<float>(length), 0.f, 1.f); };
  std::vector<SDL_Vertex> vertices;
  for (const Corner& corner : corners) {
    // Needs the sheet's own painter, which Leave ends; the drawing below needs the ground as
    // target. Hence all corners are converted first.
    const Vector2 from = _painter->PixelAt(corner.from), to = _ground.PixelAt(corner.to);
    const auto alpha = static_cast<uint8_t>(corner.alpha * 255);
    // The texture's colours are already multiplied by alpha, so fading has to scale all four parts
    // alike.
    vertices.push_back(
        {{to.x, to.y}, {alpha, alpha, alpha, alpha}, {share(from.x, _target.width), share(from.y, _target.height)}});
  }
  Leave();
  SDL_RenderGeometry(_ground._renderer, _target.texture, vertices.data(), static_cast<int>(vertices.size()),
                     indices.data(), static_cast<int>(indices.size()));
}

void Sheet::LayDownPixels(Bitmap bitmap, const Area& area) {
  MakePlain(bitmap);
  Texture texture(std::move(bitmap));
  _ground.Draw(texture, area.onCanvas);
}

// Each row from both ends, up to the first pixel that stays whole.
void Sheet::CutPixels(const RoundedRect& cut) {
  Bitmap bitmap = Read();
  for (int y = 0; y < bitmap.height; ++y) {
    const auto fade = [&](int x) {
      // How much of the pixel is covered, judged from its middle: 0.5 on the edge, 1 from half a
      // pixel inside, 0 from half a pixel outside.
      const float share = std::clamp(0.5f - cut.DistanceTo(_area.MiddleOf(x, y)) * _ground._scale, 0.f, 1.f);
      bitmap.At(x, y) = MixPixels(0, bitmap.At(x, y), static_cast<uint32_t>(share * 256));
      return share < 1;
    };
    // Stopping at the first whole pixel is enough because the shape is convex: between two covered
    // ends of a row there is no gap.
    int left = 0, right = bitmap.width - 1;
    while (left <= right && fade(left)) ++left;
    while (right > left && fade(right)) --right;
  }
  LayDownPixels(std::move(bitmap), _area);
}

void Sheet::ProjectPixels(const Projection& projection) {
  // A copy, because Read ends the sheet's painter and PixelAt is still needed in the loop.
  const vexmo::Painter own = *_painter;
  const Bitmap drawn = Read();
  const Projection back = projection.Inverse();
  const Area seen = Covering(Intersection(projection.BoundsOf(_area.onCanvas).value_or(_ground._view), _ground._view));
  Bitmap bitmap(seen.width, seen.height);
  for (int y = 0; y < seen.height; ++y)
    for (int x = 0; x < seen.width; ++x)
      if (const auto from = back(seen.MiddleOf(x, y))) bitmap.At(x, y) = Sample(drawn, own.PixelAt(*from));
  LayDownPixels(std::move(bitmap), seen);
}

void Sheet::LayDown(const RoundedRect& cut) {
  if (!IsLaidDownByDevice()) return CutPixels(cut);

  // A fan, and round it a rim of one pixel that fades.
  const auto inner = cut.Outline(-0.5f / _ground._scale), outer = cut.Outline(0.5f / _ground._scale);
  std::vector<Corner> corners;
  std::vector<int> indices;
  const auto add = [&, min = _area.onCanvas.Min(), max = _area.onCanvas.Max()](Vector2 place, float alpha) {
    // There is no picture beyond the sheet's area, so rim corners that would fall outside are
    // pulled back to its border.
    place = {std::clamp(place.x, min.x, max.x), std::clamp(place.y, min.y, max.y)};
    corners.push_back({place, place, alpha});
  };
  for (size_t i = 0; i < inner.size(); ++i) {
    add(inner[i], 1);
    add(outer[i], 0);
    // Corners lie in pairs, inner at 2i and outer at 2i + 1, and the last pair joins the first.
    // Each step adds one triangle of the fan round corner 0 and two for the rim.
    const int own = static_cast<int>(2 * i), next = static_cast<int>(2 * ((i + 1) % inner.size()));
    indices.insert(indices.end(), {0, own, next, own, own + 1, next + 1, own, next + 1, next});
  }
  LayDownMesh(corners, indices);
}

void Sheet::LayDown(const Projection& projection) {
  if (!IsLaidDownByDevice()) return ProjectPixels(projection);

  // Within a triangle a texture is stretched evenly: so many that no bend is seen.
  constexpr int cells = 24;
  std::vector<Corner> corners;
  std::vector<int> indices;
  for (int row = 0; row <= cells; ++row)
    for (int column = 0; column <= cells; ++column) {
      const Vector2 share{static_cast<float>(column) / cells, static_cast<float>(row) / cells};
      const Vector2 from = _area.onCanvas.Min() + _area.onCanvas.Size() * share;
      const auto to = projection(from);
      // A place the projection can't map gets alpha 0 as a mark, and the cells touching it are
      // left out below.
      corners.push_back({from, to.value_or(from), to ? 1.f : 0.f});
      if (row == 0 || column == 0) continue;
      // In the first cell, last is 26 with 25 corners to a row, which gives 26, 25, 0, 1: once
      // round the cell.
      const int last = static_cast<int>(corners.size()) - 1,
                cell[] = {last, last - 1, last - cells - 2, last - cells - 1};
      if (std::ranges::all_of(cell, [&](int corner) { return corners[static_cast<size_t>(corner)].alpha > 0; }))
        for (const int corner : Quad) indices.push_back(cell[corner]);
    }
  if (!indices.empty()) LayDownMesh(corners, indices);
}

}  // namespace vexmo
