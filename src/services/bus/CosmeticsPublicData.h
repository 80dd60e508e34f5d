#pragma once

#include "engine/data/MergedFields.h"

namespace vexmo::services {

// How a player looks to others, as it stands in the public player state. Texts are names of catalogue assets.
struct CosmeticComponentPublicData {
  std::optional<std::string> tID;  // the part of the avatar, such as "Face"
  std::optional<std::string> iID;  // what is worn there
  std::optional<std::string> cID;  // its colour

  static constexpr auto Fields() {
    return FieldTable(Field("tID", &CosmeticComponentPublicData::tID), Field("iID", &CosmeticComponentPublicData::iID),
                      Field("cID", &CosmeticComponentPublicData::cID));
  }
  friend bool operator==(const CosmeticComponentPublicData&, const CosmeticComponentPublicData&) = default;
};

struct CosmeticsAvatarPublicData {
  std::vector<CosmeticComponentPublicData> Components;

  static constexpr auto Fields() {
    return FieldTable(merge::Each("Components", &CosmeticsAvatarPublicData::Components));
  }
};

struct CosmeticsThemePublicData {
  std::optional<std::string> ThemeId;

  static constexpr auto Fields() { return FieldTable(Field("ThemeId", &CosmeticsThemePublicData::ThemeId)); }
};

struct CosmeticsPublicData {
  std::optional<CosmeticsAvatarPublicData> AvatarData;
  std::optional<CosmeticsThemePublicData> ThemeData;

  CosmeticsThemePublicData& GetThemeData() { return ThemeData ? *ThemeData : ThemeData.emplace(); }

  static constexpr auto Fields() {
    return FieldTable(merge::Each("AvatarData", &CosmeticsPublicData::AvatarData),
                      Field("ThemeData", &CosmeticsPublicData::ThemeData));
  }
};

}  // namespace vexmo::services
