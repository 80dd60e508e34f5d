#pragma once

#include "social/avatar/AvatarRecord.h"
#include "social/avatar/catalogue/AvatarComponentTypeGroup.h"
#include "social/avatar/legacy/LegacyAvatarMap.h"

namespace vexmo::social {

// The catalogue of everything that avatars are made of: assets/data/avatars.
class AvatarSource : public DataAsset {
 public:
  static AvatarSource& Instance();

  const std::vector<Ref<AvatarComponentTypeGroup>>& AvatarComponentTypeGroups() const { return _groups; }
  const std::vector<Ref<AvatarComponentType>>& AvatarComponentTypes() const { return _types; }
  std::vector<AvatarComponentType*> GetBaseAvatarComponentTypes() const;
  AvatarColor* GetAvatarColor(const std::string& id) const { return _allColors->GetAvatarColor(id); }  // or none
  const social::LegacyAvatarMap& LegacyAvatarMap() const { return *_avatarMap; }

  // An item or colour of a newer catalogue gives the type's fallback; an unknown type gives none.
  std::optional<AvatarComponentModel> GetAvatarComponent(const CosmeticComponentPublicData& entry) const;
  std::optional<AvatarComponentModel> GetAvatarComponent(AvatarComponent* item, AvatarColor* colour) const;
  std::optional<AvatarComponentModel> GetComponentFromId(std::string_view id) const;  // in any letter case
  AvatarComponentType* GetAvatarComponentType(const AvatarComponent* item) const;

  bool IsDefaultAvatar(const std::optional<CosmeticsAvatarPublicData>& avatar) const;

  std::vector<AvatarComponentModel> CreateDefaultAvatar() const;  // of a player who has none
  std::vector<AvatarComponentModel> CreateStarterAvatar() const;  // that a new player starts editing from
  std::vector<AvatarComponentModel> CreateRandomAvatar() const;
  CosmeticsAvatarPublicData CreateDefaultAvatarData() const { return ToAvatarData(CreateDefaultAvatar()); }
  CosmeticsAvatarPublicData CreateStarterAvatarData() const { return ToAvatarData(CreateStarterAvatar()); }

  static constexpr auto Fields() {
    using S = AvatarSource;
    return FieldTable(Field("groups", &S::_groups), Field("types", &S::_types), Field("allColours", &S::_allColors),
                      Field("legacyMap", &S::_avatarMap), Field("blueberry", &S::_blueberry));
  }

 private:
  std::vector<Ref<AvatarComponentTypeGroup>> _groups;
  std::vector<Ref<AvatarComponentType>> _types;
  Ref<AvatarColorPalette> _allColors;
  Ref<social::LegacyAvatarMap> _avatarMap;
  Ref<AvatarComponent> _blueberry;  // the face that marks the default avatar
};

}  // namespace vexmo::social
