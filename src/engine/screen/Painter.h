#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/screen/FramePrint.h"
#include "engine/screen/Texture.h"

namespace vexmo {

struct Vertex {
  Vector2 position;
  vexmo::Colour colour;
  Vector2 texture;  // shares of the texture, its first row at 0
};

// A part of a texture, in its pixels, over an area: from the upper left corner clockwise, and their two triangles.
std::array<Vertex, 4> CornersOf(const Texture& texture, const Rect& part, const Rect& area, const Colour& tint);
std::array<Vertex, 4> CornersOf(const Rect& area, const Colour& colour);
inline constexpr std::array<int, 6> Quad = {0, 1, 2, 0, 2, 3};

// Widths of the edges that keep their size when a picture is stretched, in pixels of its texture.
struct Borders {
  float left = 0;
  float top = 0;
  float right = 0;
  float bottom = 0;
  bool isRepeated = false;  // the middle goes on like a pattern instead of being stretched

  friend bool operator==(const Borders&, const Borders&) = default;
};

// Puts textures together into a frame. All coordinates are in the space it currently stands in, y upwards.
class Painter {
 public:
  // `view` is the part of the canvas that it draws. `scale` is how many pixels one unit takes there, `density` how many
  // it has in textures: a frame drawn small for once uses those of the screen.
  Painter(SDL_Renderer* renderer, const Rect& view, float scale, float density);

  // A trial draws nothing. It notes what it would draw, to tell whether the frame is another one than the last.
  Painter(FramePrint& trial, const Rect& view, float scale);
  FramePrint* Trial() const { return _trial; }

  const Rect& View() const { return _view; }
  float Density() const { return _density; }

  void Clear(const Colour& colour);
  void Fill(const Rect& area, const Colour& colour);
  // The whole texture, or a part of it in texture pixels, stretched over the area.
  void Draw(Texture& texture, const Rect& area, const Colour& tint = {});
  void Draw(Texture& texture, const Rect& part, const Rect& area, const Colour& tint);
  // `density` is how many texture pixels one unit takes where nothing is stretched.
  void DrawSliced(Texture& texture, const Borders& borders, float density, const Rect& area, const Colour& tint);
  // Triangles; without a texture they are plain.
  void DrawMesh(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices);

  // The canvas walks the tree with these.
  struct State {
    Matrix matrix;
    float alpha = 1;
    std::optional<Rect> clip;  // on the canvas
    Rect area;                 // of the object that is drawn
  };
  const State& Current() const { return _state; }
  void Set(const State& state);

 private:
  friend class Sheet;

  struct Pixels {
    float left, top, right, bottom;
  };
  Vector2 PixelAt(Vector2 onCanvas) const {
    return {(onCanvas.x - _view.x) * _scale, (_view.Max().y - onCanvas.y) * _scale};
  }
  Pixels ToPixels(const Rect& area) const;
  bool CopyTurned(Texture& texture, const Rect& part, const Rect& area, const Colour& tint);
  SDL_Texture* Tinted(Texture& texture, const Colour& tint);
  void Repeat(Texture& texture, const Rect& part, const Pixels& place, const Colour& tint, bool isAcross, bool isDown);
  void Copy(Texture& texture, Rect part, Pixels place, const Colour& tint);
  bool FillRows(std::span<const Vertex> corners);

  SDL_Renderer* _renderer = nullptr;
  FramePrint* _trial = nullptr;
  Rect _view;
  float _scale;
  float _density;
  bool _isSoftware = false;
  State _state;
  std::optional<Rect> _clip;  // as the renderer has it
};

}  // namespace vexmo
