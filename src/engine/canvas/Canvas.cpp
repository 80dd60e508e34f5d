#include "engine/canvas/Canvas.h"

#include <algorithm>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Mask.h"
#include "engine/core/Guarded.h"
#include "engine/objects/World.h"

namespace vexmo {

const RegisterComponent<Canvas> canvas("Canvas");
const RegisterComponent<Mask> mask("Mask");

namespace {

Rect BoundsOf(const Matrix& matrix, const Rect& area) {
  const Vector2 a = matrix * area.Min(), b = matrix * area.Max();
  if (matrix.IsUpright()) return {a.x, a.y, b.x - a.x, b.y - a.y};
  const Vector2 c = matrix * Vector2{area.x, area.Max().y}, d = matrix * Vector2{area.Max().x, area.y};
  const Vector2 min{std::min({a.x, b.x, c.x, d.x}), std::min({a.y, b.y, c.y, d.y})};
  const Vector2 max{std::max({a.x, b.x, c.x, d.x}), std::max({a.y, b.y, c.y, d.y})};
  return {min.x, min.y, max.x - min.x, max.y - min.y};
}

bool Overlap(const Rect& a, const Rect& b) {
  return a.x < b.Max().x && b.x < a.Max().x && a.y < b.Max().y && b.y < a.Max().y;
}

enum class Purpose { Eye, Finger };

struct Shown {
  Graphic* graphic;
  Painter::State state;
};

// All graphics of a tree in drawing order.
class Walk {
 public:
  explicit Walk(Purpose purpose) : _purpose(purpose), _shown(std::exchange(Spare(), {})) {}
  ~Walk() {
    _shown.clear();
    Spare() = std::move(_shown);
  }
  Walk(const Walk&) = delete;

  void Visit(const GameObject& object, const Painter::State& around, const Rect& parent) {
    if (!object.IsActive() || !object.IsAlive()) return;
    Painter::State state = around;
    state.area = object.Transform.RectIn(parent);
    state.matrix = around.matrix * object.Transform.MatrixIn(parent);
    if (state.matrix.IsFlat()) return;
    const int order = _order;
    bool isShown = true;
    for (const auto& component : object.Components()) {
      if (component->Class().role == CanvasRole::None || !component->IsActiveAndEnabled()) continue;
      switch (component->Class().role) {
        case CanvasRole::Group: {
          const auto& group = static_cast<const CanvasGroup&>(*component);
          state.alpha *= group.Alpha;
          isShown &= _purpose == Purpose::Eye ? state.alpha > 0 : group.TakesTouches;
          break;
        }
        case CanvasRole::Canvas: {
          const auto& canvas = static_cast<const Canvas&>(*component);
          isShown &= _purpose == Purpose::Eye ? canvas.IsVisible : canvas.IsTouchable && canvas.IsVisible;
          if (canvas.SortingOrder) _order = *canvas.SortingOrder;
          break;
        }
        case CanvasRole::Mask: {
          const Rect bounds = BoundsOf(state.matrix, state.area);
          state.clip = state.clip ? Intersection(*state.clip, bounds) : bounds;
          break;
        }
        default:
          break;
      }
    }
    if (isShown && (!state.clip || (state.clip->width > 0 && state.clip->height > 0))) {
      for (const auto& component : object.Components())
        if (component->Class().role == CanvasRole::Graphic && component->IsActiveAndEnabled())
          Add({static_cast<Graphic*>(component.get()), state});
      for (size_t i = 0; i < object.ChildCount(); ++i) Visit(object.Child(i), state, state.area);
    }
    _order = order;
  }

  // Canvases of a lower order come first, whatever their place in the tree.
  std::vector<Shown>& Finish() {
    if (_orders.size() > 1) {
      std::stable_sort(_orders.begin(), _orders.end(), [](const Part& a, const Part& b) { return a.order < b.order; });
      std::vector<Shown> sorted;
      for (const Part& part : _orders)
        sorted.insert(sorted.end(), _shown.begin() + part.begin, _shown.begin() + part.end);
      _shown = std::move(sorted);
    }
    return _shown;
  }

 private:
  // Every frame needs as much room as the last one.
  static std::vector<Shown>& Spare() {
    static std::vector<Shown> spare;
    return spare;
  }

  struct Part {
    int order;
    std::ptrdiff_t begin, end;
  };

  void Add(const Shown& shown) {
    const auto end = static_cast<std::ptrdiff_t>(_shown.size());
    if (_orders.empty() || _orders.back().order != _order) _orders.push_back({_order, end, end});
    ++_orders.back().end;
    _shown.push_back(shown);
  }

  Purpose _purpose;
  int _order = 0;
  std::vector<Part> _orders;
  std::vector<Shown> _shown;
};

void Draw(Painter& painter, Walk& walk, const Rect& screen) {
  for (const Shown& each : walk.Finish()) {
    const Rect seen = each.state.clip ? Intersection(*each.state.clip, screen) : screen;
    if (!Overlap(BoundsOf(each.state.matrix, each.graphic->DrawnArea()), seen)) continue;
    painter.Set(each.state);
    Guarded([&] { return each.graphic->Origin("Draw"); }, [&] { each.graphic->Draw(painter); });
  }
}

Rect WholeCanvas() { return {0, 0, CanvasSize().x, CanvasSize().y}; }

void VisitAll(Walk& walk) {
  for (const GameObject* root : World::Get().Roots()) walk.Visit(*root, {}, WholeCanvas());
}

}  // namespace

void Canvas::DrawAll(Painter& painter) {
  Walk walk(Purpose::Eye);
  VisitAll(walk);
  Draw(painter, walk, WholeCanvas());
}

void Canvas::DrawTree(Painter& painter, GameObject& root) {
  Walk walk(Purpose::Eye);
  const Painter::State around{root.Parent() ? root.Parent()->Transform.WorldMatrix() : Matrix()};
  walk.Visit(root, around, root.Transform.ParentRect());
  Draw(painter, walk, WholeCanvas());
}

std::vector<Graphic*> Canvas::HitAll(Vector2 point) {
  std::vector<Graphic*> hit;
  Walk walk(Purpose::Finger);
  VisitAll(walk);
  const auto& shown = walk.Finish();
  for (auto each = shown.rbegin(); each != shown.rend(); ++each)
    if (each->graphic->TakesTouches() && (!each->state.clip || each->state.clip->Contains(point)) &&
        each->state.area.Contains(each->state.matrix.Inverse() * point))
      hit.push_back(each->graphic);
  return hit;
}

bool Canvas::IsShown(const GameObject& object) {
  if (!object.IsActiveInHierarchy()) return false;
  for (const GameObject* each = &object; each; each = each->Parent()) {
    const auto* canvas = each->GetComponent<Canvas>();
    const auto* group = each->GetComponent<CanvasGroup>();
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

}  // namespace vexmo
