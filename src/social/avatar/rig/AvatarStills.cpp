/*
 * Merges the layers of an avatar into one square picture, cuts it round and keeps the result under
 * its recipe. Get merges only when no equal recipe is kept; a hit moves to the front, so the back
 * of the list holds what has gone unused longest.
 */
#include "social/avatar/rig/AvatarStills.h"

#include "engine/screen/Bitmaps.h"

namespace vexmo::social {

namespace {

constexpr size_t MostPixelsKept = 6'000'000;  // some 250 faces of a list

void CutRound(Bitmap& picture, float radius) {
  const float centre = static_cast<float>(picture.width - 1) / 2;
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) {
      // With a radius of 50, a pixel 49 from the centre gets 1.5 and stays as it is, while one at
      // 50 gets 0.5 and keeps half its alpha.
      const float covered = radius + 0.5f - std::hypot(static_cast<float>(x) - centre, static_cast<float>(y) - centre);
      if (covered >= 1) continue;
      const Colour colour = FromPixel(picture.At(x, y));
      picture.At(x, y) = ToPixel(colour.WithAlpha(colour.a * covered));
    }
}

Bitmap Merge(const AvatarStills::Recipe& recipe) {
  const int side = recipe.pixels;
  Bitmap merged(side, side);
  for (const auto& [sprite, material] : recipe.layers) {
    TextureRef picture = sprite->Picture(side, side);
    if (material) picture = material->Apply(picture);
    LayOver(merged, Resized(picture, side, side)->Pixels());
  }
  CutRound(merged, recipe.radius * static_cast<float>(side));
  return merged;
}

}  // namespace

TextureRef AvatarStills::Get(const Recipe& recipe) {
  const auto kept = std::ranges::find_if(_stills, [&](const auto& each) { return each.first == recipe; });
  if (kept != _stills.end()) {
    _stills.splice(_stills.begin(), _stills, kept);
    return kept->second;
  }
  const auto still = std::make_shared<Texture>(Merge(recipe));
  _stills.emplace_front(recipe, still);
  _pixelCount += still->Pixels().pixels.size();
  // Drops from the back until the sum fits. A still that exceeds the limit alone is dropped too,
  // but the caller still gets it.
  for (; _pixelCount > MostPixelsKept; _stills.pop_back()) _pixelCount -= _stills.back().second->Pixels().pixels.size();
  return still;
}

}  // namespace vexmo::social
