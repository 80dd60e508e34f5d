/*
 * Draws the graphics and finds what a touch hits, both from the flat list that CanvasWalk makes.
 * Neighbours in the list that share a layer are drawn together on a sheet, by the same Draw with
 * that layer as the ground, and the sheet is then laid down with the layer's look. A touch is
 * carried inwards through the layers to the graphic's own area. IsShown and IsInteractable need no
 * list and climb the parents instead.
 */
#include "engine/canvas/Canvas.h"

#include <algorithm>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/CanvasWalk.h"
#include "engine/core/Guarded.h"
#include "engine/objects/Register.h"
#include "engine/objects/World.h"
#include "engine/screen/Sheet.h"

namespace vexmo {

namespace {

using Layer = CanvasWalk::Layer;
using Shown = CanvasWalk::Shown;

// Put as a negation so that a size that is not a number counts as empty too.
bool IsEmpty(const Rect& area) { return !(area.width > 0 && area.height > 0); }
Rect Clipped(const Rect& area, const std::optional<Rect>& clip) { return clip ? Intersection(area, *clip) : area; }
Rect Grown(const Rect& area, Vector2 by) {
  return {area.x - by.x, area.y - by.y, area.width + 2 * by.x, area.height + 2 * by.y};
}

Rect DrawnBounds(const Shown& shown) {
  const Rect bounds = BoundsOf(shown.state.matrix, shown.graphic->DrawnArea());
  return Clipped(Grown(bounds, {1, 1}), shown.state.clip);  // a text may stand about a rectangle of no size
}

// Of the layers round a graphic, the one that lies right on the ground; the ground itself when the graphic does.
const Layer* LayerOn(const Layer* ground, const Shown& shown) {
  // With layer A round layer B round the graphic, no ground gives A, ground A gives B, and ground
  // B gives B itself. The ground must be null or one of the graphic's layers, or the climb runs
  // past the outermost.
  const Layer* layer = shown.layer;
  while (layer != ground && layer->outer != ground) layer = layer->outer;
  return layer;
}

// A sheet takes all that belongs on it, within reason: a turn may bring into sight what lies off the screen.
Rect SheetArea(const Painter& painter, std::span<const Shown> all, const Layer& layer) {
  // Half a canvas more on each side: a canvas of 1080 by 1920 allows 2160 by 3840.
  const Rect most = Grown(WholeCanvas(), CanvasSize() * 0.5f);
  // The walk has already worked out the bounds of a rounded layer, while those of a projection are
  // gathered from its graphics below.
  if (std::holds_alternative<RoundedRect>(layer.look))
    return IsEmpty(Clipped(painter.View(), layer.clip)) ? Rect() : Intersection(layer.bounds, most);
  std::optional<Rect> area;
  for (const Shown& each : all) {
    Rect bounds = DrawnBounds(each);
    // The bounds are in the coordinates of the innermost layer, so each projection between it and
    // this layer carries them one step outwards. Rounded layers keep the coordinates. Where a
    // projection can give no bounds, the whole canvas is assumed.
    for (const Layer* inner = each.layer; inner != &layer; inner = inner->outer)
      if (const auto* projection = std::get_if<Projection>(&inner->look))
        bounds = projection->BoundsOf(bounds).value_or(WholeCanvas());
    if (!IsEmpty(bounds)) area = Union(area.value_or(bounds), bounds);
  }
  if (!area) return {};
  const float rim = 2 / painter.Density();  // clear pixels keep slanting edges smooth
  return Intersection(Grown(*area, {rim, rim}), most);
}

// Declared ahead because Draw and DrawOnSheet call each other, once for each layer inside another.
void Draw(Painter& painter, std::span<const Shown> all, const Layer* ground = nullptr);

void DrawOnSheet(Painter& painter, std::span<const Shown> all, const Layer& layer) {
  const Rect area = SheetArea(painter, all, layer);
  if (IsEmpty(area)) return;
  // Sets the clip alone: matrix and alpha are already in the state of each graphic and would count
  // twice.
  painter.Set({.clip = layer.clip});
  // On a trial the look and the contents go into the print, and no sheet is made.
  if (FramePrint* trial = painter.Trial()) {
    std::visit([&](const auto& look) { trial->Add(look); }, layer.look);
    Painter onSheet(*trial, area, painter.Density());
    return Draw(onSheet, all, &layer);
  }
  Sheet sheet(painter, area);
  Draw(sheet.Painter(), all, &layer);
  std::visit([&](const auto& look) { sheet.LayDown(look); }, layer.look);
}

void Draw(Painter& painter, std::span<const Shown> all, const Layer* ground) {
  for (auto next = all.begin(); next != all.end();) {
    const auto first = next++;
    const auto origin = [&] { return first->graphic->Origin("Draw"); };
    // Takes the whole run of neighbours on this layer at once. Where a sorting order has put other
    // graphics in between, each run gets a sheet of its own.
    if (const Layer* layer = LayerOn(ground, *first); layer != ground) {
      while (next != all.end() && LayerOn(ground, *next) == layer) ++next;
      Guarded(origin, [&] { DrawOnSheet(painter, {first, next}, *layer); });
    } else if (!IsEmpty(Intersection(DrawnBounds(*first), painter.View()))) {
      painter.Set(first->state);
      Guarded(origin, [&] { first->graphic->Draw(painter); });
    }
  }
}

// Where a point of the screen falls on a layer; none where that or one round it is cut off.
std::optional<Vector2> PointOn(const Layer* layer, Vector2 onScreen) {
  if (!layer) return onScreen;
  // Starts from the screen and works inwards, because a layer's clip is given in the coordinates
  // of the layer round it and has to be tested before the projection is undone.
  const auto point = PointOn(layer->outer, onScreen);
  if (!point || (layer->clip && !layer->clip->Contains(*point))) return std::nullopt;
  if (const auto* projection = std::get_if<Projection>(&layer->look)) return projection->Inverse()(*point);
  return std::get<RoundedRect>(layer->look).Contains(*point) ? point : std::nullopt;
}

bool IsHit(const Shown& shown, Vector2 onScreen) {
  const auto point = shown.graphic->TakesTouches() ? PointOn(shown.layer, onScreen) : std::nullopt;
  const Painter::State& state = shown.state;
  // The clip is tested in the layer's coordinates, the area in the graphic's own, hence the
  // inverse. It exists because the walk drops flat matrices.
  return point && (!state.clip || state.clip->Contains(*point)) && state.area.Contains(state.matrix.Inverse() * *point);
}

}  // namespace

void Canvas::DrawAll(Painter& painter) {
  CanvasWalk walk(CanvasWalk::Purpose::Eye);
  for (const GameObject* root : World::Get().Roots()) walk.Visit(*root);
  // The list and its layers belong to the walk, which therefore has to outlive the drawing.
  Draw(painter, walk.Finish());
}

void Canvas::DrawTree(Painter& painter, GameObject& root) {
  CanvasWalk walk(CanvasWalk::Purpose::Eye);
  // The walk begins at this object, so groups, masks and canvases above it have no effect; its
  // parent's matrix still places it.
  walk.Visit(root);
  Draw(painter, walk.Finish());
}

std::vector<Graphic*> Canvas::HitAll(Vector2 point) {
  CanvasWalk walk(CanvasWalk::Purpose::Finger);
  for (const GameObject* root : World::Get().Roots()) walk.Visit(*root);
  std::vector<Graphic*> hit;
  for (const Shown& each : walk.Finish())
    if (IsHit(each, point)) hit.push_back(each.graphic);
  // The list is in drawing order, with the front last.
  std::ranges::reverse(hit);
  return hit;
}

bool Canvas::IsShown(const GameObject& object) {
  if (!object.IsActiveInHierarchy()) return false;
  for (const GameObject* each = &object; each; each = each->Parent()) {
    const auto* canvas = each->GetComponent<Canvas>();
    const auto* group = each->GetComponent<CanvasGroup>();
    // A canvas or group that is itself switched off hides nothing.
    if ((canvas && canvas->IsEnabled() && !canvas->IsVisible) || (group && group->IsEnabled() && group->Alpha <= 0))
      return false;
  }
  return true;
}

bool Canvas::IsInteractable(const GameObject& object) {
  for (const GameObject* each = &object; each; each = each->Parent())
    if (const auto* group = each->GetComponent<CanvasGroup>(); group && group->IsEnabled() && !group->IsInteractable)
      return false;
  return true;
}

const Register<Canvas> registered;

}  // namespace vexmo
