#pragma once

#include "social/avatar/catalogue/AvatarSource.h"

namespace vexmo::gallery {

// The entry of the map that is being edited. As a text its items are names, each followed by that of its colour if any.
struct LegacyMapperHelper {
  int TypeIndex = 0;
  int ItemIndex = 0;
  social::LegacyAvatarMappedItem LegacyAvatarMappedItem;

  std::string Write() const;
  void Read(const std::string& text);  // unknown names are left out
  std::string WriteForFile() const;
};

}  // namespace vexmo::gallery
