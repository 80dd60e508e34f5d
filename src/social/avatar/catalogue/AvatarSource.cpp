/*
 * Translates between stored ids and catalogue objects, and composes default, starter and random
 * avatars. Everything walks the same list of types, whose order decides which match comes first
 * and how composed avatars are ordered. Lookups by stored entry replace what they don't know with
 * the type's fallbacks, whereas lookups by item or by bare id give none when nothing matches.
 */
#include "social/avatar/catalogue/AvatarSource.h"

#include "engine/core/Strings.h"

namespace vexmo::social {

AvatarSource& AvatarSource::Instance() { return Assets::Named<AvatarSource>("AvatarSource"); }

std::vector<AvatarComponentType*> AvatarSource::GetBaseAvatarComponentTypes() const {
  std::vector<AvatarComponentType*> types;
  for (AvatarComponentType* type : _types)
    if (type->BaseType()) types.push_back(type);
  return types;
}

// An unknown type gives none. An unknown item becomes the type's fallback in the fallback colour,
// so the stored colour is dropped with it; a known item with an unknown colour changes only its
// colour.
std::optional<AvatarComponentModel> AvatarSource::GetAvatarComponent(const CosmeticComponentPublicData& entry) const {
  const auto found = std::ranges::find_if(_types, [&](const auto& each) { return each->Name() == entry.tID; });
  if (found == _types.end()) return std::nullopt;
  AvatarComponentType* const type = *found;
  // Defaults and unavailable items count too, so that an avatar stored with one still resolves to
  // it.
  for (AvatarComponent* item : type->GetAllAvatarComponents(true, true))
    if (item->Name() == entry.iID) {
      // Searched among all colours, not the type's palette, so a colour from outside that palette
      // still resolves.
      AvatarColor* const colour = _allColors->GetAvatarColor(entry.cID);
      return {{type, item, colour ? colour : type->FallbackColor()}};
    }
  if (!type->FallBackComponent()) return std::nullopt;
  return {{type, type->FallBackComponent(), type->FallbackColor()}};
}

std::optional<AvatarComponentModel> AvatarSource::GetAvatarComponent(AvatarComponent* item, AvatarColor* colour) const {
  AvatarComponentType* const type = item ? GetAvatarComponentType(item) : nullptr;
  if (!type) return std::nullopt;
  // A missing colour becomes the default one here, not the fallback as for a stored entry.
  return {{type, item, colour ? colour : type->DefaultColor()}};
}

std::optional<AvatarComponentModel> AvatarSource::GetComponentFromId(std::string_view id) const {
  // Ignores case, unlike the lookup of a stored entry, and sees a default item only if the type
  // lists it.
  for (AvatarComponentType* type : _types)
    for (AvatarComponent* item : type->GetAllAvatarComponents(false, true))
      if (EqualsIgnoringCase(item->Name(), id)) return {{type, item, type->FallbackColor()}};
  return std::nullopt;
}

// Compares addresses within the listed items, so a default that its type doesn't list has no type
// here.
AvatarComponentType* AvatarSource::GetAvatarComponentType(const AvatarComponent* item) const {
  for (AvatarComponentType* type : _types)
    for (const AvatarComponent* each : type->Components())
      if (each == item) return type;
  return nullptr;
}

// No avatar counts as the default, but a record without a face entry doesn't.
bool AvatarSource::IsDefaultAvatar(const std::optional<CosmeticsAvatarPublicData>& avatar) const {
  if (!avatar) return true;
  const auto* face = FindWithType(*avatar, AvatarComponentType::Face);
  return face && face->iID == _blueberry->Name();
}

std::vector<AvatarComponentModel> AvatarSource::CreateDefaultAvatar() const {
  std::vector<AvatarComponentModel> models;
  for (AvatarComponentType* type : _types)
    if (type->DefaultComponent()) models.push_back({type, type->DefaultComponent(), type->DefaultColor()});
  return models;
}

std::vector<AvatarComponentModel> AvatarSource::CreateStarterAvatar() const {
  std::vector<AvatarComponentModel> models;
  for (AvatarComponentType* type : _types) {
    // The fallback goes first, then the first available item; a type with neither adds nothing.
    if (type->FallBackComponent())
      models.push_back({type, type->FallBackComponent(), type->FallbackColor()});
    else if (const auto items = type->GetAllAvatarComponents(false, false); !items.empty())
      models.push_back({type, items.front(), type->FallbackColor()});
  }
  return models;
}

std::vector<AvatarComponentModel> AvatarSource::CreateRandomAvatar() const {
  std::vector<AvatarComponentModel> models;
  for (AvatarComponentType* type : _types)
    models.push_back({type, type->GetRandomComponent(), type->GetRandomAvatarColor()});
  return models;
}

const Register<AvatarSource> registered;

}  // namespace vexmo::social
