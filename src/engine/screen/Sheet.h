#pragma once

#include "engine/screen/Painter.h"
#include "engine/screen/Projection.h"
#include "engine/screen/RoundedRect.h"

namespace vexmo {

// A clear ground over an area of the canvas. What is drawn on it becomes one picture, to be kept or laid down on the
// ground below, once. Until then nothing is drawn anywhere else, but sheets may lie on sheets.
class Sheet {
 public:
  Sheet(vexmo::Painter& ground, const Rect& area);
  ~Sheet();
  Sheet(const Sheet&) = delete;

  vexmo::Painter& Painter() { return *_painter; }

  Bitmap Picture();
  // Cut out, or seen in depth; within the clip that the ground's painter was set to.
  void LayDown(const RoundedRect& cut);
  void LayDown(const Projection& projection);

 private:
  struct Target {
    SDL_Texture* texture = nullptr;
    int width = 0, height = 0;
    int device = 0;
  };
  struct Area {  // whole pixels of the ground
    Rect onCanvas;
    int width, height;

    Vector2 MiddleOf(int x, int y) const;
  };
  struct Corner {
    Vector2 from, to;  // on the canvas: where it was drawn and where it lands
    float alpha = 1;
  };

  static std::vector<Target>& Spare();
  Area Covering(const Rect& area) const;
  void TakeTarget();
  Bitmap Read();
  void Leave();
  bool IsLaidDownByDevice() const;
  void LayDownMesh(std::span<const Corner> corners, std::span<const int> indices);
  void LayDownPixels(Bitmap bitmap, const Area& area);
  void CutPixels(const RoundedRect& cut);
  void ProjectPixels(const Projection& projection);

  vexmo::Painter& _ground;
  Area _area;
  Target _target;
  SDL_Texture* _groundTarget;
  int _groundWidth = 0, _groundHeight = 0;
  std::optional<vexmo::Painter> _painter;  // until it is left
};

}  // namespace vexmo
