#pragma once

#include "services/bus/CosmeticsPublicData.h"

namespace vexmo::account {
struct CosmeticsData;
}

namespace vexmo::social {

class AvatarColor;
class AvatarComponent;
class AvatarComponentType;

using services::CosmeticComponentPublicData;
using services::CosmeticsAvatarPublicData;

// One entry of a stored avatar, resolved against the catalogue. Item and colour may be none.
struct AvatarComponentModel {
  AvatarComponentType* ComponentType = nullptr;
  AvatarComponent* Component = nullptr;
  AvatarColor* Color = nullptr;
};

// Puts an item on, in place of the one of its type. A model without an item changes nothing.
void Add(CosmeticsAvatarPublicData& avatar, const AvatarComponentModel& model);
void Add(CosmeticsAvatarPublicData& avatar, const CosmeticComponentPublicData& entry);
CosmeticsAvatarPublicData ToAvatarData(const std::vector<AvatarComponentModel>& models);

const CosmeticComponentPublicData* FindWithType(const CosmeticsAvatarPublicData& avatar, std::string_view type);
CosmeticsAvatarPublicData GetCopy(const CosmeticsAvatarPublicData& avatar);  // with one entry a type
bool IsEqual(CosmeticsAvatarPublicData a, CosmeticsAvatarPublicData b);      // whatever the order of the entries

// None for a player without a public state, or without an avatar in it.
std::optional<CosmeticsAvatarPublicData> GetAvatarData(const account::CosmeticsData& cosmetics);
std::optional<services::CosmeticsThemePublicData> GetThemeData(const account::CosmeticsData& cosmetics);
// Stands for a country, and is drawn as its flag.
account::CosmeticsData CreateWithLocale(const std::string& locale);

}  // namespace vexmo::social
