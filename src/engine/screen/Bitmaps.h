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

inline int AlphaOf(uint32_t pixel) { return static_cast<int>(pixel >> 24); }
uint32_t ToPixel(const Colour& colour);
Colour FromPixel(uint32_t pixel);
// One plain colour laid over another.
Colour Over(const Colour& top, const Colour& ground);

}  // namespace vexmo
