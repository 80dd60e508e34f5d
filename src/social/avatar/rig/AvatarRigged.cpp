/*
 * Turns saved data, old codes or ready models into worn items. These paths meet in ApplyModel,
 * which puts a model on its rigged type, swaps the clip, passes colours on and raises
 * AvatarChanged. Whole avatars are cleared first, so that a type which the new one lacks ends up
 * empty, while SetPart changes one item and leaves the others.
 */
#include "social/avatar/rig/AvatarRigged.h"

#include "social/avatar/legacy/AvatarCode.h"

namespace vexmo::social {

namespace {
ClipRef ClipOf(const AvatarComponentModel& model) {
  return model.Component ? model.Component->AnimationClip() : nullptr;
}
}  // namespace

CosmeticsAvatarPublicData AvatarRigged::GetAvatar() const {
  CosmeticsAvatarPublicData avatar;
  for (const auto& type : _componentTypes) Add(avatar, type.Model());
  return avatar;
}

void AvatarRigged::SetAvatar(const std::optional<CosmeticsAvatarPublicData>& avatar, bool force) {
  if (!avatar) return ClearAvatar();
  // An equal avatar returns here, so its clips are not started again and AvatarChanged is not
  // raised.
  if (!force && IsEqual(*avatar, GetAvatar())) return;
  ClearAvatar();
  SetParts(avatar->Components);
}

void AvatarRigged::MapAndSetAvatar(std::string_view legacyCode) {
  ClearAvatar();
  if (!IsValidAvatarCode(legacyCode)) return CreateDefaultAvatar();
  const LegacyNumbers numbers = ParseAvatarCode(legacyCode);
  for (int type = 0; type < LegacyTypeCount; ++type) {
    if (!numbers[type]) continue;
    // One old number may stand for several items; an unmapped one adds none, and its type stays
    // cleared.
    for (const auto& piece : _source->LegacyAvatarMap().GetItem(type, *numbers[type]))
      SetPart(piece.Component, piece.Color);
  }
}

void AvatarRigged::ApplyAvatar(const std::vector<AvatarComponentModel>& models) {
  ClearAvatar();
  for (const auto& model : models) ApplyModel(model);
  // ApplyModel passes editor colours on only in EditorMode. Here it is done for the whole avatar
  // in either mode.
  ApplyInheritedColorForEditor();
}

void AvatarRigged::CreateDefaultAvatar() {
  if (_source->IsDefaultAvatar(GetAvatar())) return;
  ClearAvatar();
  for (const auto& model : _source->CreateDefaultAvatar()) ApplyModel(model);
}

std::vector<AvatarComponentModel> AvatarRigged::RandomizeAvatar() {
  auto models = _source->CreateRandomAvatar();
  ApplyAvatar(models);
  return models;
}

void AvatarRigged::ClearAvatar() {
  for (auto& type : _componentTypes) type.Clear();
  // Clearing the types does not go through ApplyModel, so the queue is emptied here; otherwise the
  // next reaction would replay clips of items no longer worn.
  _animationController->ClearQueue();
}

void AvatarRigged::SetPart(const CosmeticComponentPublicData& entry) {
  // An entry for which the catalogue gives no model is skipped, and the rest of the avatar is
  // still put on.
  if (const auto model = _source->GetAvatarComponent(entry)) ApplyModel(*model);
}

void AvatarRigged::SetPart(AvatarComponent* item, AvatarColor* colour) {
  if (const auto model = _source->GetAvatarComponent(item, colour)) ApplyModel(*model);
}

void AvatarRigged::SetParts(const std::vector<CosmeticComponentPublicData>& entries) {
  for (const auto& entry : entries) SetPart(entry);
}

void AvatarRigged::ApplyModel(const AvatarComponentModel& model) {
  const auto rigged =
      std::ranges::find(_componentTypes, model.ComponentType, &AvatarRiggedComponentType::ComponentType);
  const bool isRigged = rigged != _componentTypes.end();
  // Read before Apply overwrites the model, or the old item's clip could no longer be taken out of
  // the queue.
  const ClipRef replaced = isRigged ? ClipOf(rigged->Model()) : nullptr;
  if (isRigged) rigged->Apply(model);
  _animationController->SetComponentAnimation(ClipOf(model), replaced);
  // Goes over all the types, not just the changed one, because the parts just redrawn may take
  // their colour from another type.
  ApplyInheritedColors();
  if (EditorMode && isRigged) rigged->PassEditorColorOn();
  AvatarChanged(isRigged ? rigged->Model() : model);
}

void AvatarRigged::ApplyInheritedColors() {
  for (const auto& type : _componentTypes) type.PassColorOn();
}

void AvatarRigged::ApplyInheritedColorForEditor() {
  for (const auto& type : _componentTypes) type.PassEditorColorOn();
}

const Register<AvatarRigged> registered;

}  // namespace vexmo::social
