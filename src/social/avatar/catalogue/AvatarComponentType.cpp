/*
 * Lists the items of one type and picks a random one that the local player may wear.
 */
#include "social/avatar/catalogue/AvatarComponentType.h"

#include "engine/core/Random.h"
#include "engine/core/Strings.h"

namespace vexmo::social {

std::vector<AvatarComponent*> AvatarComponentType::GetAllAvatarComponents(bool includeDefault,
                                                                          bool includeNotAvailable) const {
  // A default outside the list goes in front: items A, B with default D give D, A, B, while
  // default A gives A, B.
  if (!includeDefault || std::ranges::count(_avatarComponents, _defaultComponent) > 0)
    return CosmeticsOf(_avatarComponents, includeNotAvailable);
  auto items = _avatarComponents;
  items.insert(items.begin(), _defaultComponent);
  return CosmeticsOf(items, includeNotAvailable);
}

AvatarComponent* AvatarComponentType::GetRandomComponent() const {
  auto candidates = GetAllAvatarComponents(false, false);
  std::erase_if(candidates, [](const AvatarComponent* item) {
    // Items tied to an arena level are left out even when the player has reached it.
    return !item->ShowInEditor() || !Requirement::MeetRequirements(item->Requirements()) ||
           Requirement::HasRequirement(item->Requirements(), Condition::ArenaLevel);
  });
  if (candidates.empty()) return nullptr;
  // With a probability of 0.25, about three draws in four take the first candidate outright.
  return Probability() ? Random::Choice(candidates) : candidates.front();
}

bool AvatarComponentType::Probability() const { return Random::Fraction() <= _randomizerProbability; }

const Register<AvatarComponentType> registered;

}  // namespace vexmo::social
