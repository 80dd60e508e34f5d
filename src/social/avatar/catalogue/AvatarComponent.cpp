/*
 * Finds out whether an item is newly won by looking for its product name among the local player's
 * new cosmetics.
 */
#include "social/avatar/catalogue/AvatarComponent.h"

#include "account/LocalPlayer.h"

namespace vexmo::social {

bool AvatarComponent::IsNewProduct() const {
  if (!isProduct) return false;
  const auto& won = account::PrivateState().UserDataState().newCosmetics;
  return std::ranges::count(won, productName) > 0;
}

const Register<AvatarComponent, AvatarRiggedPartObject> registered;

}  // namespace vexmo::social
