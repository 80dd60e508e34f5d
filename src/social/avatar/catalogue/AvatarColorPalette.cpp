/*
 * Looks up, lists and draws at random the colours of one palette.
 */
#include "social/avatar/catalogue/AvatarColorPalette.h"

#include "engine/core/Random.h"

namespace vexmo::social {

AvatarColor* AvatarColorPalette::GetAvatarColor(const std::optional<std::string>& id) const {
  // Empty references are skipped, and an absent id matches nothing.
  for (AvatarColor* colour : _colors)
    if (colour && colour->Name() == id) return colour;
  return nullptr;
}

std::vector<AvatarColor*> AvatarColorPalette::GetAllColors(bool includeNotAvailable) const {
  return CosmeticsOf(_colors, includeNotAvailable);
}

AvatarColor* AvatarColorPalette::GetRandomColor() const {
  // An empty palette has nothing to choose from, so it is caught first.
  return _colors.empty() ? nullptr : Random::Choice(_colors).Get();
}

const Register<AvatarColorPalette> registered;

}  // namespace vexmo::social
