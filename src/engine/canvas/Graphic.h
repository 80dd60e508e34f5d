#pragma once

#include <span>

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Painter.h"

namespace vexmo {

class MeshEffect;

// Something drawn in its object's rectangle. The picture it makes is its own matter; where it lands, how far it shows
// through and what cuts it off are the canvas's.
class Graphic : public Component {
 public:
  static constexpr auto role = CanvasRole::Graphic;

  const vexmo::Colour& Colour() const { return _colour; }
  void SetColour(const vexmo::Colour& colour) { _colour = colour; }
  float Alpha() const { return _colour.a; }
  void SetAlpha(float alpha) { _colour.a = alpha; }

  // Whether a touch on it stays with it or goes to what lies below.
  bool TakesTouches() const { return _takesTouches; }
  void SetTakesTouches(bool takesTouches) { _takesTouches = takesTouches; }

  // In the object's own space: the painter already stands in it.
  virtual void Draw(Painter& painter) = 0;
  // All that Draw may touch, in the same space: what lies outside the screen or a mask isn't drawn.
  virtual Rect DrawnArea() const { return Transform().Rect(); }

  // What layouts ask for; below 0 when it doesn't care.
  virtual Vector2 PreferredSize() const { return {-1, -1}; }

  static constexpr auto Fields() {
    return FieldTable(Field("colour", &Graphic::_colour), Field("touches", &Graphic::_takesTouches));
  }

 protected:
  // Over an area of the own space, with the mesh effects on this object applied.
  void DrawPicture(Painter& painter, Texture& texture, const Borders& borders, float density, const Rect& area,
                   const vexmo::Colour& tint);
  // The same for a part of the texture, in its pixels.
  void DrawPart(Painter& painter, Texture& texture, const Rect& part, const Rect& area);
  void Fill(Painter& painter, const Rect& area);
  void DrawMesh(Painter& painter, Texture* texture, std::span<Vertex> vertices, std::span<const int> indices);
  bool HasEffects() const { return !_effects.empty(); }

  vexmo::Colour _colour;
  bool _takesTouches = true;

 private:
  friend class MeshEffect;
  std::vector<MeshEffect*> _effects;
};

// Changes the colours in which the graphics beside it are about to draw: a gradient.
class MeshEffect : public Component {
 public:
  virtual void Change(std::span<Vertex> vertices) = 0;

  void OnEnable() override;
  void OnDisable() override;
};

// How finely a graphic draws its texture: as the screen shows it, but not anew for every step of a growing one.
class PixelDensity {
 public:
  // Pixels a unit.
  float For(const Painter& painter);

 private:
  float _last = 0;
  float _chosen = 0;
};

}  // namespace vexmo
