#pragma once

#include <forward_list>
#include <span>
#include <variant>

#include "engine/canvas/Graphic.h"
#include "engine/screen/Projection.h"
#include "engine/screen/RoundedRect.h"

namespace vexmo {

// Finds the graphics of trees in drawing order, each with all that the objects above do to it.
class CanvasWalk {
 public:
  enum class Purpose { Eye, Finger };

  // What is drawn together on a sheet, to be cut round or seen in depth.
  struct Layer {
    const Layer* outer;
    std::optional<Rect> clip;  // where it is laid down
    std::variant<RoundedRect, Projection> look;
    Rect bounds;  // of a round one
  };
  struct Shown {
    Graphic* graphic;
    Painter::State state;
    const Layer* layer;  // the innermost, if any
  };

  explicit CanvasWalk(Purpose purpose);
  ~CanvasWalk();
  CanvasWalk(const CanvasWalk&) = delete;

  void Visit(const GameObject& root);
  // Canvases of a lower order come first, whatever their place in the tree.
  std::span<const Shown> Finish();

 private:
  struct Place {
    Painter::State state;
    const Layer* layer = nullptr;
    int order = 0;
  };
  struct Part {
    int order;
    std::ptrdiff_t begin, end;
  };

  void Visit(const GameObject& object, const Place& around);
  bool Enter(const GameObject& object, const Place& around, Place& place);
  void Add(Graphic& graphic, const Place& place);

  Purpose _purpose;
  std::vector<Part> _parts;
  std::vector<Shown> _shown;
  std::forward_list<Layer> _layers;
};

}  // namespace vexmo
