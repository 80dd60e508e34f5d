#pragma once

#include <memory>

#include "engine/screen/Texture.h"

typedef struct _cairo cairo_t;
typedef struct _cairo_surface cairo_surface_t;

namespace vexmo {

// Something to draw on with Cairo, its units pixels.
class Drawing {
 public:
  Drawing(int width, int height);
  cairo_t* Context() const { return _context.get(); }
  Bitmap Finish();

 private:
  struct Freed {
    void operator()(cairo_t* context) const;
    void operator()(cairo_surface_t* surface) const;
  };
  std::unique_ptr<cairo_surface_t, Freed> _surface;
  std::unique_ptr<cairo_t, Freed> _context;
};

// Makes soft: `spread` is the standard deviation in pixels.
void Blur(Bitmap& bitmap, float spread);
// Each new pixel is the mean of those it stands for.
Bitmap Resized(const Bitmap& bitmap, int width, int height);
TextureRef Resized(const TextureRef& picture, int width, int height);  // itself where it is as large already
void Tint(Bitmap& bitmap, const Colour& colour);
// Leaves out what stands beyond the ground's edges.
void LayOver(Bitmap& ground, const Bitmap& layer, int left = 0, int top = 0);
// As large as what throws it. Softness and offset are in pixels, the offset to the right and up.
Bitmap ShadowOf(const Bitmap& picture, const Colour& colour, Vector2 offset, float softness);

inline int AlphaOf(uint32_t pixel) { return static_cast<int>(pixel >> 24); }

inline uint32_t ToPixel(const Colour& colour) {
  const auto byte = [](float part) { return static_cast<uint32_t>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
  return byte(colour.a) << 24 | byte(colour.r) << 16 | byte(colour.g) << 8 | byte(colour.b);
}

inline Colour FromPixel(uint32_t pixel) {
  const auto share = [&](int shift) { return static_cast<float>(pixel >> shift & 255) * (1 / 255.f); };
  return {share(16), share(8), share(0), share(24)};
}

// One plain colour laid over another.
inline Colour Over(const Colour& top, const Colour& ground) {
  const float alpha = top.a + ground.a * (1 - top.a);
  if (alpha <= 0) return top;
  return Mix(ground, top, top.a / alpha).WithAlpha(alpha);
}

}  // namespace vexmo
