#pragma once

#include "social/avatar/catalogue/AvatarColorPalette.h"
#include "social/avatar/catalogue/AvatarComponent.h"

namespace vexmo::social {

// A kind of item, such as hair, of which an avatar wears at most one. Its name is what a stored avatar holds.
class AvatarComponentType : public DataAsset {
 public:
  static constexpr std::string_view Face = "Face", Frame = "Frame";

  const SpriteRef& TabIcon() const { return _tabIcon; }
  const std::vector<Ref<AvatarComponent>>& Components() const { return _avatarComponents; }
  bool BaseType() const { return _baseType; }  // every preview in the editor wears it

  // Each may be none. The defaults make the avatar of a player without one; the fallbacks make the avatar that a new
  // player starts editing from, and stand in for what this version's catalogue doesn't know.
  AvatarColorPalette* Palette() const { return _palette; }
  AvatarComponent* DefaultComponent() const { return _defaultComponent; }
  AvatarColor* DefaultColor() const { return _defaultColor; }
  AvatarComponent* FallBackComponent() const { return _fallbackComponent; }
  AvatarColor* FallbackColor() const { return _fallbackColor; }

  std::vector<AvatarComponent*> GetAllAvatarComponents(bool includeDefault, bool includeNotAvailable) const;
  AvatarComponent* GetRandomComponent() const;  // of those that the local player may wear; or none
  AvatarColor* GetRandomAvatarColor() const { return _palette ? _palette->GetRandomColor() : nullptr; }
  bool Probability() const;

  static constexpr auto Fields() {
    using T = AvatarComponentType;
    return FieldTable(Field("tabIcon", &T::_tabIcon), Field("items", &T::_avatarComponents),
                      Optional("palette", &T::_palette), Optional("default", &T::_defaultComponent),
                      Optional("defaultColour", &T::_defaultColor), Optional("fallback", &T::_fallbackComponent),
                      Optional("fallbackColour", &T::_fallbackColor), Field("baseType", &T::_baseType),
                      Field("randomizerProbability", &T::_randomizerProbability));
  }

 private:
  SpriteRef _tabIcon;
  std::vector<Ref<AvatarComponent>> _avatarComponents;
  Ref<AvatarColorPalette> _palette;
  Ref<AvatarComponent> _defaultComponent, _fallbackComponent;
  Ref<AvatarColor> _defaultColor, _fallbackColor;
  bool _baseType = false;
  float _randomizerProbability = 1;  // else a random avatar gets the first item, which is "none" for hats and the like
};

}  // namespace vexmo::social
