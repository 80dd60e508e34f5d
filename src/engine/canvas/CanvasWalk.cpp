/*
 * Flattens object trees into a list of graphics, each with its matrix, alpha, clip and layer.
 * Visit goes down the tree with a Place that Enter adjusts for each object, and Add notes the
 * graphics in runs of equal sorting order. Finish puts those runs in order. The list and the
 * layers it points to live as long as the walk.
 */
#include "engine/canvas/CanvasWalk.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/Perspective.h"
#include "engine/objects/Register.h"

namespace vexmo {

namespace {

// Every frame needs as much room as the last one.
std::vector<CanvasWalk::Shown>& Spare() {
  static std::vector<CanvasWalk::Shown> spare;
  return spare;
}

}  // namespace

// Takes the spare list and leaves an empty one, so a second walk inside this one gets a list of
// its own.
CanvasWalk::CanvasWalk(Purpose purpose) : _purpose(purpose), _shown(std::exchange(Spare(), {})) {}

CanvasWalk::~CanvasWalk() {
  // Clearing keeps the room, which then goes back for the next walk.
  _shown.clear();
  Spare() = std::move(_shown);
}

void CanvasWalk::Visit(const GameObject& root) {
  const Matrix matrix = root.Parent() ? root.Parent()->Transform.WorldMatrix() : Matrix();
  Visit(root, {{.matrix = matrix, .area = root.Transform.ParentRect()}});
}

void CanvasWalk::Visit(const GameObject& object, const Place& around) {
  if (!object.IsActive() || !object.IsAlive()) return;
  // A copy, so that what this object changes reaches its children but not its siblings.
  Place place = around;
  if (!Enter(object, around, place)) return;
  for (Component* component : object.CanvasComponents())
    if (component->Class().role == CanvasRole::Graphic && component->IsActiveAndEnabled())
      Add(static_cast<Graphic&>(*component), place);
  for (size_t i = 0; i < object.ChildCount(); ++i) Visit(object.Child(i), place);
}

// False when nothing of the object and below it is left for this purpose.
bool CanvasWalk::Enter(const GameObject& object, const Place& around, Place& place) {
  Painter::State& state = place.state;
  const Mask* mask = nullptr;
  std::optional<Projection> projection;
  // Masks and projections are only noted here, since applying them takes the object's matrix,
  // which is worked out after the loop.
  for (const Component* component : object.CanvasComponents()) {
    if (!component->IsActiveAndEnabled()) continue;
    switch (component->Class().role) {
      case CanvasRole::Group: {
        const auto& group = static_cast<const CanvasGroup&>(*component);
        state.alpha *= group.Alpha;
        // Alphas multiply on the way down: 0.5 within 0.5 gives 0.25, and at 0 the eye is done.
        // The finger ignores alpha, so a clear group can still be touched.
        if (_purpose == Purpose::Eye ? state.alpha <= 0 : !group.TakesTouches) return false;
        break;
      }
      case CanvasRole::Canvas: {
        const auto& canvas = static_cast<const Canvas&>(*component);
        if (!canvas.IsVisible || (_purpose == Purpose::Finger && !canvas.IsTouchable)) return false;
        place.order = canvas.SortingOrder.value_or(place.order);
        if (canvas.IsMasked) break;
        // Without clip and layer, what lies below goes straight onto the screen, while matrix and
        // alpha still come from above.
        state.clip.reset();
        place.layer = nullptr;
        break;
      }
      case CanvasRole::Mask:
        mask = static_cast<const Mask*>(component);
        break;
      case CanvasRole::Perspective:
        projection = static_cast<const Perspective&>(*component).Seen(around.state.matrix);
        break;
      default:
        break;
    }
  }

  const RectTransform& own = object.Transform;
  const Rect& parent = around.state.area;
  state.area = own.RectIn(parent);
  // Under a projection the contents are laid out facing the viewer, and the layer's look adds the
  // depth afterwards.
  state.matrix = around.state.matrix * (projection ? own.FacingMatrixIn(parent) : own.MatrixIn(parent));
  // A flat matrix shows nothing and has no inverse for IsHit.
  if (state.matrix.IsFlat()) return false;
  // The clip so far moves to the layer, as it is in the coordinates outside the projection;
  // inside, clipping starts anew. Graphics and inner layers keep pointers to layers, and a
  // forward_list leaves its elements where they are as it grows.
  if (projection) place.layer = &_layers.emplace_front(Layer{place.layer, std::exchange(state.clip, {}), *projection});
  if (!mask) return true;

  if (state.area.width <= 0 || state.area.height <= 0) return false;
  const Rect bounds = BoundsOf(state.matrix, state.area);
  // Masks within masks narrow the clip. It is an upright rectangle, so for a turned mask it is the
  // box round it.
  state.clip = Intersection(state.clip.value_or(bounds), bounds);
  // With square corners the clip is enough; rounded ones need a sheet that is cut out as a whole.
  if (mask->Radius != Radii())
    place.layer = &_layers.emplace_front(
        Layer{place.layer, state.clip, RoundedRect(state.area, mask->Radius.corners, state.matrix), bounds});
  return state.clip->width > 0 && state.clip->height > 0;
}

void CanvasWalk::Add(Graphic& graphic, const Place& place) {
  const auto end = static_cast<std::ptrdiff_t>(_shown.size());
  // Starts a new part when the order differs from that of the graphic before, so one order may
  // have several parts.
  if (_parts.empty() || _parts.back().order != place.order) _parts.push_back({place.order, end, end});
  ++_parts.back().end;
  _shown.push_back({&graphic, place.state, place.layer});
}

std::span<const CanvasWalk::Shown> CanvasWalk::Finish() {
  if (_parts.size() > 1) {
    // Orders 0, 0, 5, 0 make three parts, which come out as 0, 0, 0, 5. The sort is stable, so
    // equal orders keep their place in the tree. Afterwards the parts no longer match the list, so
    // Finish is called once, after the last Visit.
    std::ranges::stable_sort(_parts, {}, &Part::order);
    std::vector<Shown> sorted;
    for (const Part& part : _parts) sorted.insert(sorted.end(), _shown.begin() + part.begin, _shown.begin() + part.end);
    _shown = std::move(sorted);
  }
  return _shown;
}

const Register<Mask> registered;

}  // namespace vexmo
