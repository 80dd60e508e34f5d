/*
 * Turns rectangles, textures and triangle meshes, given in units with y upwards, into SDL calls in
 * pixels with y downwards. Set fixes the matrix, alpha and clip for the drawing calls that follow
 * it. An upright matrix leads to plain copies and fills; otherwise a texture gets a rotated copy
 * where that is enough, and a mesh serves for the rest. For the software renderer, places are
 * cropped and rounded to suit its limits. A painter made for a trial has no renderer and adds the
 * requests to a hash instead, so drawing must turn to the trial before it touches SDL.
 */
#include "engine/screen/Painter.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <array>
#include <numbers>

namespace vexmo {

namespace {

// Clamping first keeps a part such as 1.2 from wrapping round to a small byte. 0.5 is rounded to
// 128.
uint8_t Byte(float part) { return static_cast<uint8_t>(std::lround(std::clamp(part, 0.f, 1.f) * 255)); }

// Fractions are cut off, since SDL takes the part of a texture only in whole pixels.
SDL_Rect ToRect(const Rect& part) {
  return {static_cast<int>(part.x), static_cast<int>(part.y), static_cast<int>(part.width),
          static_cast<int>(part.height)};
}

// Cuts one side of a stretched picture down to what lies on the screen, by whole pixels of the texture.
void Crop(float& first, float& count, float& begin, float& end, float screen) {
  // A single texture pixel can't be cut by whole ones, so Copy narrows its place instead. What is
  // at most twice as long as the screen stays whole.
  if (count == 1 || end - begin <= 2 * screen) return;
  // Texture pixels for one screen pixel. With 100 of them from -1000 to 3000 on a screen of 1000,
  // the step is 0.025, 25 are skipped and the last is 50, so 25 remain, from 0 to 1000.
  const float step = count / (end - begin), left = begin, from = first;
  const float skipped = std::floor(std::max(0.f, -left) * step);
  const float last = std::min(count, std::ceil((screen - left) * step));
  // Beside the screen the count falls below one, and Copy then draws nothing.
  first = from + skipped;
  count = last - skipped;
  begin = left + skipped / step;
  end = left + last / step;
}

// Leaves begin beyond end where the two stretches don't meet, which Copy takes for nothing to
// draw.
void Narrow(float& begin, float& end, float from, float to) {
  begin = std::max(begin, from);
  end = std::min(end, to);
}

}  // namespace

// The texture's rows run down while y runs up, so the area's upper corners get the part's first
// row. In a texture 64 wide, a part from 16 to 32 has the shares 0.25 and 0.5.
std::array<Vertex, 4> CornersOf(const Texture& texture, const Rect& part, const Rect& area, const Colour& tint) {
  const float width = static_cast<float>(texture.Width()), height = static_cast<float>(texture.Height());
  const Vector2 from{part.x / width, part.y / height}, to{part.Max().x / width, part.Max().y / height};
  return {{{{area.x, area.Max().y}, tint, from},
           {area.Max(), tint, {to.x, from.y}},
           {{area.Max().x, area.y}, tint, to},
           {area.Min(), tint, {from.x, to.y}}}};
}

// Keeps the order of the textured corners, because Quad and FillRows count on it.
std::array<Vertex, 4> CornersOf(const Rect& area, const Colour& colour) {
  return {{{{area.x, area.Max().y}, colour, {}},
           {area.Max(), colour, {}},
           {{area.Max().x, area.y}, colour, {}},
           {area.Min(), colour, {}}}};
}

Painter::Painter(SDL_Renderer* renderer, const Rect& view, float scale, float density)
    : _renderer(renderer), _view(view), _scale(scale), _density(density) {
  SDL_RendererInfo info{};
  SDL_GetRendererInfo(renderer, &info);
  _isSoftware = info.flags & SDL_RENDERER_SOFTWARE;
  // The renderer may still hold an earlier clip. Set compares with _clip, which starts empty, so
  // both must start alike.
  SDL_RenderSetClipRect(renderer, nullptr);
}

// View and scale go into the hash first, so that the same drawing at another scale counts as a
// change.
Painter::Painter(FramePrint& trial, const Rect& view, float scale)
    : _trial(&trial), _view(view), _scale(scale), _density(scale) {
  trial.Add(view, scale);
}

// The state's alpha plays no part here, and SDL clears the whole target whatever the clip.
void Painter::Clear(const Colour& colour) {
  if (_trial) return _trial->Add(colour);
  SDL_SetRenderDrawColor(_renderer, Byte(colour.r), Byte(colour.g), Byte(colour.b), Byte(colour.a));
  SDL_RenderClear(_renderer);
}

void Painter::Set(const State& state) {
  _state = state;
  // Noting the state here is why the drawing calls add only their own tint. The view stands in for
  // a missing clip, as the bytes inside an empty optional needn't be fixed.
  if (_trial) return _trial->Add(state.matrix, state.alpha, state.clip.value_or(_view));
  // Spares SDL a call for an unchanged clip. This holds only as long as nothing else changes the
  // renderer's clip meanwhile.
  if (_clip == state.clip) return;
  _clip = state.clip;
  if (!_clip) {
    SDL_RenderSetClipRect(_renderer, nullptr);
    return;
  }
  // The y axis flips, so the upper edge gives the smaller pixel row. Edges are rounded rather than
  // the size, so that neighbouring clips meet: 10.4 to 20.6 becomes 10 to 21, which is 11 wide.
  const Vector2 min = PixelAt(_clip->Min()), max = PixelAt(_clip->Max());
  const int left = static_cast<int>(std::lround(min.x)), right = static_cast<int>(std::lround(max.x));
  const int top = static_cast<int>(std::lround(max.y)), bottom = static_cast<int>(std::lround(min.y));
  const SDL_Rect area{left, top, right - left, bottom - top};
  SDL_RenderSetClipRect(_renderer, &area);
}

// Two opposite corners are enough only while the matrix is upright, which the callers check first.
Painter::Pixels Painter::ToPixels(const Rect& area) const {
  const Vector2 min = PixelAt(_state.matrix * area.Min()), max = PixelAt(_state.matrix * area.Max());
  return {min.x, max.y, max.x, min.y};
}

// Tint and blend mode stay with the SDL texture after a draw, so they are set anew each time. On
// null the callers draw nothing.
SDL_Texture* Painter::Tinted(Texture& texture, const Colour& tint) {
  SDL_Texture* drawn = texture.On(_renderer);
  if (!drawn) return nullptr;
  SDL_SetTextureColorMod(drawn, Byte(tint.r), Byte(tint.g), Byte(tint.b));
  SDL_SetTextureAlphaMod(drawn, Byte(tint.a * _state.alpha));
  SDL_SetTextureBlendMode(drawn, SDL_BLENDMODE_BLEND);
  return drawn;
}

void Painter::Copy(Texture& texture, Rect part, Pixels place, const Colour& tint) {
  if (_isSoftware) {
    // This renderer makes room for all of a stretched picture, seen or not.
    Crop(part.x, part.width, place.left, place.right, _view.width * _scale);
    Crop(part.y, part.height, place.top, place.bottom, _view.height * _scale);
    // It also cuts the texture by whole pixels, and loses a single stretched one of which less than half is seen.
    const Rect seen = _clip.value_or(_view);
    // In pixels max.y is the upper edge, so it comes first when the height is narrowed.
    const Vector2 min = PixelAt(seen.Min()), max = PixelAt(seen.Max());
    if (part.width == 1) Narrow(place.left, place.right, min.x, max.x);
    if (part.height == 1) Narrow(place.top, place.bottom, max.y, min.y);
  }
  float width = place.right - place.left, height = place.bottom - place.top;
  // Cropping and narrowing can leave nothing, and a part of less than one pixel would become empty
  // in ToRect.
  if (width <= 0 || height <= 0 || part.width < 1 || part.height < 1) return;
  // Less than a pixel off in both directions counts as unstretched: 100 texture pixels from 10.3
  // to 110.1 are drawn 100 wide from 10.
  if (std::abs(width - part.width) < 1 && std::abs(height - part.height) < 1) {
    // Meant pixel for pixel: stay on the grid, so that it stays sharp.
    width = part.width;
    height = part.height;
    place.left = std::round(place.left);
    place.top = std::round(place.top);
  } else if (_isSoftware) {
    // The size is taken between rounded edges, so pieces that share an edge still meet.
    place.left = std::round(place.left);
    place.top = std::round(place.top);
    width = std::round(place.right) - place.left;
    height = std::round(place.bottom) - place.top;
  }
  SDL_Texture* drawn = Tinted(texture, tint);
  if (!drawn) return;
  const bool isOpaque = texture._isOpaque && tint.a * _state.alpha >= 1;  // then it needn't be mixed with the ground
  if (isOpaque) SDL_SetTextureBlendMode(drawn, SDL_BLENDMODE_NONE);
  const SDL_Rect from = ToRect(part);
  const SDL_FRect to{place.left, place.top, width, height};
  SDL_RenderCopyF(_renderer, drawn, &from, &to);
}

// Turned, mirrored and stretched, but not slanted.
bool Painter::CopyTurned(Texture& texture, const Rect& part, const Rect& area, const Colour& tint) {
  // The x axis goes to (a, b) and the y axis to (c, d); their lengths are the two scales.
  const Matrix& matrix = _state.matrix;
  const float wide = std::hypot(matrix.a, matrix.b), high = std::hypot(matrix.c, matrix.d);
  // Divided by both lengths, the dot product is the cosine between the axes. Beyond 0.001 the
  // picture is slanted, which a rotated copy can't show, so Draw falls back to the mesh.
  if (std::abs(matrix.a * matrix.c + matrix.b * matrix.d) > 0.001f * wide * high) return false;
  SDL_Texture* drawn = Tinted(texture, tint);
  // Counts as done, since the mesh would have no texture either.
  if (!drawn) return true;
  // SDL turns the rectangle about its middle, so the middle is what must be placed.
  const Vector2 centre = PixelAt(matrix * area.Centre());
  const float width = area.width * wide * _scale, height = area.height * high * _scale;
  const SDL_Rect from = ToRect(part);
  const SDL_FRect to{centre.x - width / 2, centre.y - height / 2, width, height};
  const bool isMirrored = matrix.a * matrix.d - matrix.b * matrix.c < 0;
  // SDL turns clockwise, the matrix the other way: a = 0 and b = 1 give -90 degrees. The angle
  // follows the x axis, so mirroring is left to a flip of the y axis.
  const double angle = -std::atan2(matrix.b, matrix.a) * 180 / std::numbers::pi;
  SDL_RenderCopyExF(_renderer, drawn, &from, &to, angle, nullptr, isMirrored ? SDL_FLIP_VERTICAL : SDL_FLIP_NONE);
  return true;
}

void Painter::Fill(const Rect& area, const Colour& colour) {
  // Left out before the trial notes it, so that something invisible doesn't make the frame count
  // as changed.
  if (colour.a * _state.alpha <= 0) return;
  if (_trial) return _trial->Add(area, colour);
  if (!_state.matrix.IsUpright()) return DrawMesh(nullptr, CornersOf(area, colour), Quad);
  const Pixels place = ToPixels(area);
  const float left = std::round(place.left), top = std::round(place.top);
  const SDL_FRect to{left, top, std::round(place.right) - left, std::round(place.bottom) - top};
  SDL_SetRenderDrawColor(_renderer, Byte(colour.r), Byte(colour.g), Byte(colour.b), Byte(colour.a * _state.alpha));
  SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
  SDL_RenderFillRectF(_renderer, &to);
}

void Painter::Draw(Texture& texture, const Rect& area, const Colour& tint) {
  Draw(texture, {0, 0, static_cast<float>(texture.Width()), static_cast<float>(texture.Height())}, area, tint);
}

void Painter::Draw(Texture& texture, const Rect& part, const Rect& area, const Colour& tint) {
  if (tint.a * _state.alpha <= 0) return;
  if (_trial) return _trial->Add(texture.Edition(), part, area, tint);
  if (_state.matrix.IsUpright()) return Copy(texture, part, ToPixels(area), tint);
  if (CopyTurned(texture, part, area, tint)) return;
  DrawMesh(&texture, CornersOf(texture, part, area, tint), Quad);
}

void Painter::DrawSliced(Texture& texture, const Borders& borders, float density, const Rect& area,
                         const Colour& tint) {
  if (tint.a * _state.alpha <= 0) return;
  // The borders go in one by one, since their struct has padding behind the bool and the hash
  // takes raw bytes.
  if (_trial)
    return _trial->Add(texture.Edition(), borders.left, borders.top, borders.right, borders.bottom, borders.isRepeated,
                       density, area, tint);
  const float width = static_cast<float>(texture.Width()), height = static_cast<float>(texture.Height());
  const float fromX[] = {0, borders.left, width - borders.right, width};
  const float fromY[] = {0, borders.top, height - borders.bottom, height};
  // Corners that don't fit shrink together.
  const float shrink = std::min({1.f, area.width * density / std::max(1.f, borders.left + borders.right),
                                 area.height * density / std::max(1.f, borders.top + borders.bottom)});
  // Borders of 20 and 20 at a density of 2 need 20 units. If the area is 10 wide and high enough,
  // shrink is 0.5 and corner 0.25, so each takes 5 units and the middle none.
  const float corner = shrink / density;
  const float toX[] = {area.x, area.x + borders.left * corner, area.Max().x - borders.right * corner, area.Max().x};
  // Runs from the upper edge down, to match the texture's rows in fromY.
  const float toY[] = {area.Max().y, area.Max().y - borders.top * corner, area.y + borders.bottom * corner, area.y};
  const bool isUpright = _state.matrix.IsUpright();
  float pixelX[4] = {}, pixelY[4] = {};
  if (isUpright)
    for (int i = 0; i < 4; ++i) {
      // Neighbouring pieces share these rounded lines, so no seam opens between them.
      const Vector2 pixel = PixelAt(_state.matrix * Vector2{toX[i], toY[i]});
      pixelX[i] = std::round(pixel.x);
      pixelY[i] = std::round(pixel.y);
    }
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      const Rect part{fromX[column], fromY[row], fromX[column + 1] - fromX[column], fromY[row + 1] - fromY[row]};
      // A side without a border gives an empty part. Repeat relies on this check, for a step of
      // zero would keep its loops running.
      if (part.width <= 0 || part.height <= 0) continue;
      const Pixels place{pixelX[column], pixelY[row], pixelX[column + 1], pixelY[row + 1]};
      if (isUpright && borders.isRepeated)
        Repeat(texture, part, place, tint, column == 1 && borders.left > 0, row == 1 && borders.top > 0);
      else if (isUpright)
        Copy(texture, part, place, tint);
      else
        Draw(texture, part, {toX[column], toY[row + 1], toX[column + 1] - toX[column], toY[row] - toY[row + 1]}, tint);
    }
}

void Painter::Repeat(Texture& texture, const Rect& part, const Pixels& place, const Colour& tint, bool isAcross,
                     bool isDown) {
  // In a repeated direction one texture pixel covers one screen pixel; in the other a single step
  // spans the whole place.
  const float width = isAcross ? part.width : place.right - place.left;
  const float height = isDown ? part.height : place.bottom - place.top;
  for (float y = place.top; y < place.bottom; y += height)
    for (float x = place.left; x < place.right; x += width) {
      const float right = std::min(x + width, place.right), bottom = std::min(y + height, place.bottom);
      // The last tile is cut in texture and place alike: 10 pixels repeated from 0 to 25 give
      // tiles at 0, 10 and 20, the last showing 5.
      const Rect shown{part.x, part.y, isAcross ? right - x : part.width, isDown ? bottom - y : part.height};
      Copy(texture, shown, {x, y, right, bottom}, tint);
    }
}

// Only an upright rectangle whose colour changes from its upper to its lower edge.
bool Painter::FillRows(std::span<const Vertex> corners) {
  if (corners.size() != 4 || !_state.matrix.IsUpright()) return false;
  const Colour &first = corners[0].colour, &last = corners[2].colour;
  const Vector2 min = corners[3].position, max = corners[1].position;
  // The rectangle that the corners have to match. A colour that changes from left to right fails
  // the comparison and goes to the triangles.
  const Vertex rectangle[] = {{{min.x, max.y}, first}, {max, first}, {{max.x, min.y}, last}, {min, last}};
  if (!std::ranges::equal(corners, rectangle, [](const Vertex& a, const Vertex& b) {
        return a.position == b.position && a.colour == b.colour;
      }))
    return false;
  const Pixels place = ToPixels({min.x, min.y, max.x - min.x, max.y - min.y});
  const float left = std::round(place.left), width = std::round(place.right) - left;
  const float top = std::round(place.top), bottom = std::round(place.bottom);
  SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
  // Rows off the screen are skipped. Each row takes the colour at its middle: of 4 rows the first
  // lies 0.125 of the way, the last 0.875. Without height the loop doesn't run, so nothing is
  // divided by zero.
  for (float y = std::max(0.f, top); y < std::min(bottom, _view.height * _scale); ++y) {
    const Colour colour = Mix(first, last, (y + 0.5f - top) / (bottom - top));
    SDL_SetRenderDrawColor(_renderer, Byte(colour.r), Byte(colour.g), Byte(colour.b), Byte(colour.a * _state.alpha));
    const SDL_FRect row{left, y, width, 1};
    SDL_RenderFillRectF(_renderer, &row);
  }
  return true;
}

void Painter::DrawMesh(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) {
  if (_trial) {
    _trial->Add(texture ? texture->Edition() : 0);
    // The vertices go in unmoved, as Set has already noted the matrix.
    for (const Vertex& vertex : vertices) _trial->Add(vertex);
    for (const int index : indices) _trial->Add(index);
    return;
  }
  if (_isSoftware && !texture && FillRows(vertices)) return;  // it would take ten times as long for the triangles
  // Kept between calls, so that its memory is used again.
  static thread_local std::vector<SDL_Vertex> corners;
  corners.clear();
  SDL_Texture* drawn = texture ? texture->On(_renderer) : nullptr;
  // Going on would draw the triangles plain instead of with their picture.
  if (texture && !drawn) return;
  const int width = texture ? texture->Width() : 0, height = texture ? texture->Height() : 0;
  const auto add = [&](const Vertex& vertex, Vector2 place, Vector2 part) {
    const Colour& colour = vertex.colour;
    corners.push_back({{place.x, place.y},
                       {Byte(colour.r), Byte(colour.g), Byte(colour.b), Byte(colour.a * _state.alpha)},
                       {part.x, part.y}});
  };
  if (_isSoftware) {
    // This renderer cuts off the fractions of places, which leaves gaps, and of the picture's pixels, where 22.9999 is
    // meant as 23. With one colour it copies rectangles; else the last pixel is only reached on the way to the clear
    // one behind it.
    for (size_t i = 0; i < indices.size(); ++i) {
      // The first corner of this triangle: 3 for i = 4. Corners are written out for each triangle,
      // because a shared vertex can need other texture shares in a triangle of one colour than in
      // a mixed one.
      const size_t first = i - i % 3;
      const Colour& colour = vertices[indices[first]].colour;
      const bool isCopied =
          vertices[indices[first + 1]].colour == colour && vertices[indices[first + 2]].colour == colour;
      const auto share = [&](float part, int length) {
        // Counts over one pixel more than the length, and 0.01 lifts the result just above the
        // whole number. The end of 23 pixels gives 23.01 / 24, which is cut to 23.
        return part >= 1 && !isCopied ? 1
                                      : (part * static_cast<float>(length) + 0.01f) / static_cast<float>(length + 1);
      };
      const Vertex& vertex = vertices[indices[i]];
      const Vector2 place = PixelAt(_state.matrix * vertex.position);
      add(vertex, {std::round(place.x), std::round(place.y)},
          {share(vertex.texture.x, width), share(vertex.texture.y, height)});
    }
    // The corners already stand in drawing order, three to a triangle, so the old indices would
    // pick wrong ones.
    indices = {};
  } else {
    for (const Vertex& vertex : vertices) add(vertex, PixelAt(_state.matrix * vertex.position), vertex.texture);
  }
  if (drawn) {
    // Here the vertices carry the colour; a tint left over from Tinted would be multiplied in as
    // well.
    SDL_SetTextureColorMod(drawn, 255, 255, 255);
    SDL_SetTextureAlphaMod(drawn, 255);
    SDL_SetTextureBlendMode(drawn, SDL_BLENDMODE_BLEND);
  }
  SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
  SDL_RenderGeometry(_renderer, drawn, corners.data(), static_cast<int>(corners.size()),
                     indices.empty() ? nullptr : indices.data(), static_cast<int>(indices.size()));
}

}  // namespace vexmo
