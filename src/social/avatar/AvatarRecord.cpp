/*
 * Builds, searches and compares stored avatars, which are lists of entries keyed by item type.
 * Catalogue models become entries first, and building and copying both end in the Add that takes
 * an entry, so each result holds one entry a type. Two small readers take the avatar and the theme
 * out of a player's cosmetics.
 */
#include "social/avatar/AvatarRecord.h"

#include "account/CosmeticsData.h"
#include "social/avatar/catalogue/AvatarComponentType.h"

namespace vexmo::social {

void Add(CosmeticsAvatarPublicData& avatar, const AvatarComponentModel& model) {
  if (!model.Component) return;
  CosmeticComponentPublicData entry{model.ComponentType->Name(), model.Component->Name()};
  if (model.Color)
    entry.cID = model.Color->Name();
  else if (!FindWithType(avatar, *entry.tID))
    entry.cID = "";  // stored avatars hold both forms of "no colour", and they compare as different
  Add(avatar, entry);
}

void Add(CosmeticsAvatarPublicData& avatar, const CosmeticComponentPublicData& entry) {
  const auto worn = std::ranges::find(avatar.Components, entry.tID, &CosmeticComponentPublicData::tID);
  if (worn == avatar.Components.end())
    avatar.Components.push_back(entry);
  else
    *worn = entry;
}

CosmeticsAvatarPublicData ToAvatarData(const std::vector<AvatarComponentModel>& models) {
  CosmeticsAvatarPublicData avatar;
  for (const auto& model : models) Add(avatar, model);
  return avatar;
}

// The pointer leads into the avatar's own list, so adding an entry may invalidate it.
const CosmeticComponentPublicData* FindWithType(const CosmeticsAvatarPublicData& avatar, std::string_view type) {
  for (const auto& entry : avatar.Components)
    if (entry.tID == type) return &entry;
  return nullptr;
}

// A later duplicate wins but takes the earlier one's place: hair A, face B, hair C becomes hair C,
// face B.
CosmeticsAvatarPublicData GetCopy(const CosmeticsAvatarPublicData& avatar) {
  CosmeticsAvatarPublicData copy;
  for (const auto& entry : avatar.Components) Add(copy, entry);
  return copy;
}

// Both are taken by value, so the sort leaves the callers' order alone.
bool IsEqual(CosmeticsAvatarPublicData a, CosmeticsAvatarPublicData b) {
  for (auto* each : {&a, &b}) std::ranges::stable_sort(each->Components, {}, &CosmeticComponentPublicData::tID);
  return a.Components == b.Components;
}

std::optional<CosmeticsAvatarPublicData> GetAvatarData(const account::CosmeticsData& cosmetics) {
  return cosmetics.userState ? cosmetics.userState->CosmeticsPublicData.AvatarData : std::nullopt;
}

std::optional<services::CosmeticsThemePublicData> GetThemeData(const account::CosmeticsData& cosmetics) {
  if (!cosmetics.userState) return std::nullopt;
  // A player with a public state but no theme gets a default-made theme, not none.
  return cosmetics.userState->CosmeticsPublicData.ThemeData.value_or(services::CosmeticsThemePublicData());
}

account::CosmeticsData CreateWithLocale(const std::string& locale) { return {.avatarCode = locale}; }

}  // namespace vexmo::social
