/*
 * Draws pictures with Cairo and works on their pixels in memory. Drawing wraps a Cairo surface,
 * and Finish turns it into a Bitmap whose colours are no longer multiplied by alpha, the form that
 * the functions below expect. Blur, Tint and LayOver change a bitmap in place, while Resized and
 * ShadowOf return a new one. Pixels hold alpha in the top byte, then red, green and blue.
 */
#include "engine/screen/Bitmaps.h"

#include <cairo.h>

#include <array>
#include <cstring>

namespace vexmo {

void Drawing::Freed::operator()(cairo_t* context) const { cairo_destroy(context); }
void Drawing::Freed::operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }

// At least one pixel each way, so a width or height of zero still gives a surface to draw on. The
// context is made from the surface, which therefore has to be initialised first.
Drawing::Drawing(int width, int height)
    : _surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::max(1, width), std::max(1, height))),
      _context(cairo_create(_surface.get())) {}

// Cairo multiplies colours by their alpha. A clear pixel takes its neighbour's colour, which shows at the edges of
// stretched pictures.
Bitmap Drawing::Finish() {
  // Cairo may hold back drawing, and its pixels may be read directly only after a flush.
  cairo_surface_flush(_surface.get());
  Bitmap bitmap(cairo_image_surface_get_width(_surface.get()), cairo_image_surface_get_height(_surface.get()));
  const unsigned char* row = cairo_image_surface_get_data(_surface.get());
  // In bytes, and possibly more than four times the width, so rows are stepped by it and not by
  // the pixel count.
  const int stride = cairo_image_surface_get_stride(_surface.get());
  uint32_t* out = bitmap.pixels.data();
  uint32_t last = 0xffffff;
  for (int y = 0; y < bitmap.height; ++y, row += stride) {
    // A row begins with the colour of the pixel above its first one. The very first row starts
    // from white.
    if (y > 0) last = out[-bitmap.width] & 0xffffff;
    for (int x = 0; x < bitmap.width; ++x, ++out) {
      uint32_t pixel;
      std::memcpy(&pixel, row + 4 * x, 4);
      const uint32_t alpha = pixel >> 24;
      if (alpha == 255) {
        *out = pixel;
      } else if (alpha == 0) {
        *out = last;
      } else {
        const auto plain = [&](int shift) {
          // Divides the alpha out again, rounding to the nearest: a stored 64 at alpha 128 gives
          // (64 * 255 + 64) / 128 = 128. The limit keeps a channel from spilling into the next
          // one.
          return std::min(255u, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha) << shift;
        };
        *out = alpha << 24 | plain(16) | plain(8) | plain(0);
      }
      last = *out & 0xffffff;
    }
  }
  return bitmap;
}

namespace {

using Channels = std::array<float, 4>;

Channels Split(uint32_t pixel) {
  return {float(int(pixel >> 24)), float(int(pixel >> 16 & 255)), float(int(pixel >> 8 & 255)),
          float(int(pixel & 255))};
}

// A moving mean along one line of pixels, the line's ends going on for ever. All sums are whole numbers and a half.
void Average(uint32_t* line, int count, int step, int radius, std::vector<Channels>& copy) {
  const int window = 2 * radius + 1;
  copy.resize(static_cast<size_t>(count + window));
  // Results overwrite the line, so the mean reads from this copy. Pixel i stands at i + radius,
  // with the end pixels repeated on both sides.
  for (int i = 0; i < count + window; ++i) copy[size_t(i)] = Split(line[std::clamp(i - radius, 0, count - 1) * step]);
  Channels sum;
  // Half a window added once makes the truncation below round: with a window of 3, a sum of 5
  // becomes 6.5 / 3 and gives 2, a sum of 4 becomes 5.5 / 3 and gives 1.
  sum.fill(static_cast<float>(window) / 2);  // rounds
  for (int i = 0; i < window; ++i)
    for (size_t c = 0; c < 4; ++c) sum[c] += copy[size_t(i)][c];
  for (int i = 0; i < count; ++i) {
    uint32_t pixel = 0;
    for (const float each : sum) pixel = pixel << 8 | uint32_t(int(each * (1 / static_cast<float>(window))));
    line[i * step] = pixel;
    // Moves the window on by one, at the same cost for any radius. The last turn reads entry count
    // - 1 + window, which is why the copy is that long.
    for (size_t c = 0; c < 4; ++c) sum[c] += copy[size_t(i + window)][c] - copy[size_t(i)][c];
  }
}

}  // namespace

// Three moving means come near enough to a bell curve.
void Blur(Bitmap& bitmap, float spread) {
  // A mean over w pixels has a variance of (w * w - 1) / 12, three of them a quarter of w * w - 1.
  // Setting that equal to spread squared gives w, and the radius is (w - 1) / 2. A spread of 2
  // gives w = 4.12 and a radius of 2; below about 0.87 the radius is 0 and nothing is blurred.
  const int radius = static_cast<int>(std::lround((std::sqrt(4 * spread * spread + 1) - 1) / 2));
  if (radius < 1 || bitmap.pixels.empty()) return;
  std::vector<Channels> copy;
  for (int pass = 0; pass < 3; ++pass) {
    for (int y = 0; y < bitmap.height; ++y) Average(&bitmap.At(0, y), bitmap.width, 1, radius, copy);
    // Down a column, neighbours lie one width apart.
    for (int x = 0; x < bitmap.width; ++x) Average(&bitmap.At(x, 0), bitmap.height, bitmap.width, radius, copy);
  }
}

Bitmap Resized(const Bitmap& bitmap, int width, int height) {
  if (width <= 0 || height <= 0 || bitmap.pixels.empty()) return {};
  // Along one side first, then along the other, weighting each colour by its alpha.
  struct Share {
    int first;
    std::vector<float> weights;
  };
  // For each target pixel, the source pixels it is made of and their weights, which add up to 1
  // apart from rounding.
  const auto shares = [](int from, int to) {
    std::vector<Share> all;
    const float step = static_cast<float>(from) / static_cast<float>(to);
    for (int i = 0; i < to; ++i) {
      const float begin = static_cast<float>(i) * step, end = begin + step;
      if (step < 1) {  // growing: between two neighbours
        // Measured between pixel centres. From 2 to 4 pixels, the second target lies at 0.5 + 0.25
        // - 0.5 = 0.25 and takes 0.75 of the first and 0.25 of the second. The limits hold the
        // outer targets at the edge pixels.
        const float centre = std::clamp(begin + step / 2 - 0.5f, 0.f, static_cast<float>(from - 1));
        // Stops one before the last pixel, so that a right neighbour exists. At the far edge the
        // rest is then 1.
        const int first = std::min(static_cast<int>(centre), std::max(0, from - 2));
        const float rest = centre - static_cast<float>(first);
        all.push_back({first, from > 1 ? std::vector{1 - rest, rest} : std::vector{1.f}});
        continue;
      }
      Share share{static_cast<int>(begin), {}};
      // Weights by overlap. From 3 to 2 pixels, the first target covers 0 to 1.5: the first pixel
      // counts 1 / 1.5 and the second 0.5 / 1.5. At equal size each pixel has a weight of 1.
      for (int j = share.first; j < from && static_cast<float>(j) < end; ++j)
        share.weights.push_back((std::min(end, static_cast<float>(j + 1)) - std::max(begin, static_cast<float>(j))) /
                                step);
      all.push_back(std::move(share));
    }
    return all;
  };
  using Sum = std::array<float, 4>;
  const auto columns = shares(bitmap.width, width), rows = shares(bitmap.height, height);
  // Already of the new width but still of the old height. Colours are stored multiplied by alpha,
  // so the second pass needs just the weights.
  std::vector<Sum> narrow(static_cast<size_t>(width) * static_cast<size_t>(bitmap.height));
  for (int y = 0; y < bitmap.height; ++y)
    for (int x = 0; x < width; ++x) {
      const Share& share = columns[static_cast<size_t>(x)];
      Sum& sum = narrow[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)];
      for (size_t i = 0; i < share.weights.size(); ++i) {
        const Channels pixel = Split(bitmap.At(share.first + static_cast<int>(i), y));
        const float alpha = pixel[0] * share.weights[i];
        sum[0] += alpha;
        for (size_t c = 1; c < 4; ++c) sum[c] += pixel[c] * alpha;
      }
    }
  Bitmap resized(width, height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      const Share& share = rows[static_cast<size_t>(y)];
      Sum sum{};
      for (size_t i = 0; i < share.weights.size(); ++i) {
        const Sum& from =
            narrow[(static_cast<size_t>(share.first) + i) * static_cast<size_t>(width) + static_cast<size_t>(x)];
        for (size_t c = 0; c < 4; ++c) sum[c] += from[c] * share.weights[i];
      }
      uint32_t pixel = static_cast<uint32_t>(std::lround(std::min(255.f, sum[0])));
      // Divides by the summed alpha. Opaque red beside a clear pixel, half each, keeps its full
      // red at alpha 128 instead of darkening. Where nothing is visible the colour becomes 0.
      for (size_t c = 1; c < 4; ++c)
        pixel = pixel << 8 | static_cast<uint32_t>(sum[0] > 0 ? std::min(255l, std::lround(sum[c] / sum[0])) : 0);
      resized.At(x, y) = pixel;
    }
  return resized;
}

TextureRef Resized(const TextureRef& picture, int width, int height) {
  // Hands back the same texture, not a copy, when the size already fits.
  if (picture->Width() == width && picture->Height() == height) return picture;
  return std::make_shared<Texture>(Resized(picture->Pixels(), width, height));
}

void Tint(Bitmap& bitmap, const Colour& colour) {
  for (uint32_t& pixel : bitmap.pixels) pixel = ToPixel(FromPixel(pixel) * colour);
}

void LayOver(Bitmap& ground, const Bitmap& layer, int left, int top) {
  // Cuts the layer to the ground. A layer 10 wide at left = -3 on a ground 20 wide starts at its
  // column 3 and has 7 columns to lay. Without an overlap the count isn't positive and the inner
  // loop doesn't run.
  const int first = std::max(0, -left), count = std::min(layer.width, ground.width - left) - first;
  for (int y = std::max(0, -top); y < std::min(layer.height, ground.height - top); ++y) {
    const uint32_t* const pixels = layer.pixels.data() + y * layer.width + first;
    uint32_t* const below = ground.pixels.data() + (y + top) * ground.width + first + left;
    for (int i = 0; i < count; ++i)
      if (AlphaOf(pixels[i]) == 255 || AlphaOf(below[i]) == 0)
        below[i] = pixels[i];
      else if (AlphaOf(pixels[i]) > 0)
        below[i] = ToPixel(Over(FromPixel(pixels[i]), FromPixel(below[i])));
  }
}

Bitmap ShadowOf(const Bitmap& picture, const Colour& colour, Vector2 offset, float softness) {
  // The shadow's colour is everywhere, even where it is clear. Blurring then changes the alpha
  // alone and no foreign colour creeps into the edges.
  const uint32_t clear = ToPixel(colour.WithAlpha(0));
  Bitmap shadow(picture.width, picture.height, clear);
  // Offsets count upwards, rows downwards, hence the minus. An offset of (2, -3) makes shadow
  // pixel (5, 5) take its alpha from (3, 2) of the picture.
  const int right = static_cast<int>(std::lround(offset.x)), down = static_cast<int>(std::lround(-offset.y));
  // The shadow is as large as the picture, so what is moved past its border is cut off.
  for (int y = std::max(0, down); y < std::min(shadow.height, shadow.height + down); ++y)
    for (int x = std::max(0, right); x < std::min(shadow.width, shadow.width + right); ++x) {
      const float alpha = static_cast<float>(AlphaOf(picture.At(x - right, y - down))) * colour.a;
      // The alpha bits of clear are zero, so the new alpha can simply be put in with an or.
      shadow.At(x, y) = clear | static_cast<uint32_t>(alpha + 0.5f) << 24;
    }
  Blur(shadow, softness);
  return shadow;
}

}  // namespace vexmo
