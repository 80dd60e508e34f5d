#pragma once

#include "engine/core/Event.h"
#include "social/avatar/catalogue/AvatarSource.h"
#include "social/avatar/rig/AvatarAnimationController.h"
#include "social/avatar/rig/AvatarRiggedComponentType.h"

namespace vexmo::social {

// Draws an avatar from items of the catalogue, in layers: the template "AvatarRig".
class AvatarRigged : public Component {
 public:
  Event<const AvatarComponentModel&> AvatarChanged;  // after each item that is put on
  bool EditorMode = false;

  const AvatarSource& Source() const { return *_source; }
  CosmeticsAvatarPublicData GetAvatar() const;

  // None clears it. What is shown already is built again only by force.
  void SetAvatar(const std::optional<CosmeticsAvatarPublicData>& avatar, bool force = false);
  void MapAndSetAvatar(std::string_view legacyCode);
  void ApplyAvatar(const std::vector<AvatarComponentModel>& models);
  void CreateDefaultAvatar();
  void CreateStarterAvatar() { ApplyAvatar(_source->CreateStarterAvatar()); }
  std::vector<AvatarComponentModel> RandomizeAvatar();
  void ClearAvatar();

  void SetPart(const CosmeticComponentPublicData& entry);
  void SetPart(AvatarComponent* item, AvatarColor* colour);
  void SetParts(const std::vector<CosmeticComponentPublicData>& entries);
  void ApplyModel(const AvatarComponentModel& model);

  void PlayAnimation(AvatarAnimationType type) { _animationController->PlayAnimation(type); }

  static constexpr auto Fields() {
    using R = AvatarRigged;
    return FieldTable(Field("source", &R::_source), Field("types", &R::_componentTypes),
                      Field("animationController", &R::_animationController));
  }

 private:
  void ApplyInheritedColors();
  void ApplyInheritedColorForEditor();

  Ref<AvatarSource> _source;
  std::vector<AvatarRiggedComponentType> _componentTypes;  // colours flow in this order
  Ref<AvatarAnimationController> _animationController;
};

}  // namespace vexmo::social
