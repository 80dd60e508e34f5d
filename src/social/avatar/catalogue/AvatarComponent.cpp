#include "social/avatar/catalogue/AvatarComponent.h"

#include "account/LocalPlayer.h"

namespace vexmo::social {

const RegisterAsset<AvatarComponent> avatarComponent("AvatarComponent");
const RegisterComponent<AvatarRiggedPartObject> avatarRiggedPartObject("AvatarRiggedPartObject");

bool AvatarComponent::IsNewProduct() const {
  if (!isProduct) return false;
  const auto& won = account::PrivateState().UserDataState().newCosmetics;
  return std::ranges::count(won, productName) > 0;
}

}  // namespace vexmo::social
