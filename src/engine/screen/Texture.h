#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace vexmo {

// Pixels in memory, ARGB with plain colours (not multiplied by their alpha), the first row on top.
struct Bitmap {
  int width = 0;
  int height = 0;
  std::vector<uint32_t> pixels;

  Bitmap() = default;
  Bitmap(int width, int height, uint32_t fill = 0)
      : width(width), height(height), pixels(static_cast<size_t>(width) * height, fill) {}
  uint32_t& At(int x, int y) { return pixels[static_cast<size_t>(y) * width + x]; }
  uint32_t At(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }
};

// A picture that can be drawn. It keeps its pixels, so that it outlives the window's device and can be worked on.
class Texture {
 public:
  explicit Texture(Bitmap bitmap) : _bitmap(std::move(bitmap)) {}
  ~Texture() { Forget(); }
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return _bitmap.width; }
  int Height() const { return _bitmap.height; }
  const Bitmap& Pixels() const { return _bitmap; }
  void Update(Bitmap bitmap);
  uint64_t Edition() const { return _edition; }  // no other texture has it, and it changes with the pixels

  // A device takes everything that was drawn with it along when it ends.
  static void EndDevice();
  static int Device();  // another number after each end

 private:
  friend class Painter;
  SDL_Texture* On(SDL_Renderer* device);
  void Upload();
  void Forget();
  static uint64_t NextEdition();

  Bitmap _bitmap;
  uint64_t _edition = NextEdition();
  SDL_Texture* _drawn = nullptr;  // made when first drawn
  int _device = 0;                // that it was made for
  bool _isOpaque = false;         // known once it is drawn
};

using TextureRef = std::shared_ptr<Texture>;

}  // namespace vexmo
