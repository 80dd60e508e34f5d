#pragma once

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/screen/Texture.h"

namespace vexmo::services {

enum class AlignmentRule { None, BottomRight };

class TextureDownloadUtils {
 public:
  // How fine a picture this screen is worth, from 1 to 4.
  static int GetDpiForDevice();

  // The address of the variant made for this screen; empty when there is none. A variant has GetQuality() and Url().
  template <class Variants>
  static std::string GetUriForResolution(const Variants& variants) {
    const auto isFitting = [quality = GetDpiForDevice()](const auto& each) {
      return static_cast<int>(each.GetQuality()) == quality;
    };
    const auto found = std::find_if(std::begin(variants), std::end(variants), isFitting);
    return found == std::end(variants) ? "" : found->Url();
  }

  // Puts a picture's object over the parent's, as large as its proportions allow. One that nearly fits may reach
  // beyond.
  static void FitTexture(GameObject& picture, const Texture& texture, const GameObject& parent,
                         AlignmentRule alignment = AlignmentRule::None);
  static bool IsWithinToleranceRange(float share) { return 0.7f < share && share < 1.3f; }
  static Vector2 GetAlignmentPosition(const GameObject& object, AlignmentRule alignment);
};

class ConnectionUtils {
 public:
  static bool HasInternetAccess();
};

}  // namespace vexmo::services
