/*
 * Draws pictures, fills and meshes, by way of the mesh effects on the object when there are some.
 * Without effects the painter is called directly; with them the corners become vertices, the
 * effects change these in turn, and the result is drawn. An effect enlists itself with the
 * graphics beside it when enabled and leaves them when disabled. PixelDensity separately settles
 * how finely textures are made, from the painter's matrix.
 */
#include "engine/canvas/Graphic.h"

#include <algorithm>

namespace vexmo {

// Four columns and rows of corners: the edges of a sliced picture keep their size.
void Graphic::DrawPicture(Painter& painter, Texture& texture, const Borders& borders, float density, const Rect& area,
                          const vexmo::Colour& tint) {
  const auto drawPlain = [&](const vexmo::Colour& colour) {
    if (borders == Borders{}) return painter.Draw(texture, area, colour);
    painter.DrawSliced(texture, borders, density, area, colour);
  };
  if (_effects.empty()) return drawPlain(tint);
  const float width = static_cast<float>(texture.Width()), height = static_cast<float>(texture.Height());
  // Borders are in texture pixels: 24 of them at density 2 take 12 units. In the next array y runs
  // from the top down, to match v.
  const float x[] = {area.x, area.x + borders.left / density, area.Max().x - borders.right / density, area.Max().x};
  const float y[] = {area.Max().y, area.Max().y - borders.top / density, area.y + borders.bottom / density, area.y};
  const float u[] = {0, borders.left / width, 1 - borders.right / width, 1};
  const float v[] = {0, borders.top / height, 1 - borders.bottom / height, 1};
  // Without borders the inner lines would fall on the outer ones, so 4 corners do instead of 16.
  const std::vector<int> sides = borders == Borders{} ? std::vector{0, 3} : std::vector{0, 1, 2, 3};
  const int count = static_cast<int>(sides.size());
  std::vector<Vertex> vertices;
  std::vector<int> indices;
  for (const int row : sides)
    for (const int column : sides) vertices.push_back({{x[column], y[row]}, tint, {u[column], v[row]}});
  for (int row = 0; row + 1 < count; ++row)
    for (int column = 0; column + 1 < count; ++column) {
      const int corner = row * count + column;
      indices.insert(indices.end(),
                     {corner, corner + 1, corner + count + 1, corner, corner + count + 1, corner + count});
    }
  for (MeshEffect* effect : _effects) effect->Change(vertices);
  const vexmo::Colour& first = vertices.front().colour;
  const auto isFirst = [&](const Vertex& vertex) { return vertex.colour == first; };
  // Corners that all end in one colour need no mesh; the plain way draws them in that colour.
  std::ranges::all_of(vertices, isFirst) ? drawPlain(first) : painter.DrawMesh(&texture, vertices, indices);
}

void Graphic::DrawPart(Painter& painter, Texture& texture, const Rect& part, const Rect& area) {
  if (_effects.empty()) return painter.Draw(texture, part, area, _colour);
  auto corners = CornersOf(texture, part, area, _colour);
  DrawMesh(painter, &texture, corners, Quad);
}

void Graphic::Fill(Painter& painter, const Rect& area) {
  if (_effects.empty()) return painter.Fill(area, _colour);
  auto corners = CornersOf(area, _colour);
  DrawMesh(painter, nullptr, corners, Quad);
}

void Graphic::DrawMesh(Painter& painter, Texture* texture, std::span<Vertex> vertices, std::span<const int> indices) {
  for (MeshEffect* effect : _effects) effect->Change(vertices);
  painter.DrawMesh(texture, vertices, indices);
}

void MeshEffect::OnEnable() {
  for (Graphic* graphic : Object().GetComponents<Graphic>()) graphic->_effects.push_back(this);
}

void MeshEffect::OnDisable() {
  for (Graphic* graphic : Object().GetComponents<Graphic>()) std::erase(graphic->_effects, this);
}

float PixelDensity::For(const Painter& painter) {
  const Matrix& matrix = painter.Current().matrix;
  // The larger scale of the two axes, whatever the rotation.
  const float stretch = std::max(std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d));
  const float wanted = painter.Density() * stretch;
  // The first call must choose something. Later a new density is taken only when two calls running
  // ask for the same: after 2, a first 2.4 still gives 2 and a second gives 2.4. Trial passes
  // don't count as the earlier call.
  if (_chosen == 0)
    _chosen = stretch < 0.5f || stretch > 2 ? painter.Density() : wanted;
  else if (wanted == _last && wanted > 0)
    _chosen = std::max(wanted, painter.Density() / 16);
  if (!painter.Trial()) _last = wanted;
  return _chosen;
}

}  // namespace vexmo
