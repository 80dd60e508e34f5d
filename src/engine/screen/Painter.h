#pragma once

#include <span>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/screen/Texture.h"

struct SDL_Renderer;

namespace vexmo {

struct Vertex {
  Vector2 position;
  vexmo::Colour colour;
  Vector2 texture;  // shares of the texture, its first row at 0
};

// Puts textures together into a frame. All coordinates are in the space it currently stands in, y upwards.
class Painter {
 public:
  // `scale` is how many pixels one unit of the canvas takes.
  Painter(SDL_Renderer* renderer, Vector2 canvasSize, float scale);

  float Scale() const { return _scale; }
  SDL_Renderer* Renderer() const { return _renderer; }

  void Clear(const Colour& colour);
  // The whole texture, or a part of it in texture pixels, stretched over the area.
  void Draw(Texture& texture, const Rect& area, const Colour& tint = {});
  void Draw(Texture& texture, const Rect& part, const Rect& area, const Colour& tint);
  // Triangles; without a texture they are plain.
  void DrawMesh(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices);

  // The canvas walks the tree with these.
  struct State {
    Matrix matrix;
    float alpha = 1;
    std::optional<Rect> clip;  // on the canvas
  };
  const State& Current() const { return _state; }
  void Set(const State& state);

 private:
  SDL_Renderer* _renderer;
  Vector2 _canvasSize;
  float _scale;
  State _state;
};

}  // namespace vexmo
