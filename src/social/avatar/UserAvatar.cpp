/*
 * Draws a player either with the legacy avatar or with the rig, and keeps just one of them active.
 * Requests with a record and a code wait in one pending slot until Start, then ApplyAvatar chooses
 * the drawer. Each path to the rig that may follow a legacy avatar goes through ShowRig, which
 * clears the other drawer and the notes about earlier draws. The last code is kept even when a
 * record is drawn, and the mapped code prevents needless mapping.
 */
#include "social/avatar/UserAvatar.h"

#include "account/VexmoUserExtensions.h"
#include "services/language/VXLanguageHelper.h"
#include "social/avatar/legacy/LegacyUserAvatar.h"
#include "social/avatar/rig/AvatarRigged.h"

namespace vexmo::social {

namespace {

// Entries without a type are dropped, and Add keeps one for each type.
CosmeticsAvatarPublicData ItemsOfTypes(const CosmeticsAvatarPublicData& avatar, const std::vector<std::string>& types) {
  CosmeticsAvatarPublicData items;
  for (const auto& entry : avatar.Components)
    if (entry.tID && std::ranges::count(types, *entry.tID) > 0) Add(items, entry);
  return items;
}

}  // namespace

void UserAvatar::Start() {
  _avatarRigged->AvatarChanged.Add({this, [this](const AvatarComponentModel& model) { AvatarChanged(model); }});
  // Set before anything is applied, or ApplyAvatar would put the request back into the pending
  // slot.
  _started = true;
  if (const auto pending = std::exchange(_pending, std::nullopt))
    ApplyAvatar(pending->avatar, pending->code);
  else if (!_legacyAvatarCode.empty())
    ApplyAvatar(std::nullopt, std::string(_legacyAvatarCode));
  // Comes last, so the local player replaces both a pending request and the view's own code.
  if (_setAsLocalUser) SetLocalUserAvatar();
}

void UserAvatar::SetAvatar(const account::CosmeticsData& cosmetics, const account::Progress* progress) {
  SetAvatar(GetAvatarData(cosmetics), cosmetics.avatarCode, progress);
}

void UserAvatar::SetAvatar(const Record& avatar, const std::optional<std::string>& code,
                           const account::Progress* progress) {
  // Progress is passed on even when null, so a reused view loses the level badge of its former
  // player.
  ApplyAvatar(avatar, code.value_or(""));
  UpdateLevelCounter(progress);
}

void UserAvatar::SetLocalUserAvatar() { SetAvatar(account::VexmoUserExtensions::GetLocalUser().GetCosmeticsData()); }

void UserAvatar::UpdateLevelCounter(const account::Progress* progress) {
  if (!_levelCounter) return;
  _levelCounter->SetActive(progress != nullptr);
  if (progress) _levelText->Content = std::to_string(progress->level);
}

void UserAvatar::PlayAnimation(AvatarAnimationType type) { _avatarRigged->PlayAnimation(type); }

// Tries in turn a record with items, a code that the legacy avatar accepts, the default avatar for
// an invalid code, and a mapping of a valid one. Before Start only the latest request survives.
void UserAvatar::ApplyAvatar(Record avatar, const std::string& code) {
  if (!_started) {
    _pending = {std::move(avatar), code};
    return;
  }
  _legacyAvatarCode = code;
  if (avatar && !avatar->Components.empty()) {
    // A record that held nothing but a frame still goes to the rig, now empty, and doesn't fall
    // back to the code.
    if (_disableFrame)
      std::erase_if(avatar->Components, [](const auto& entry) { return entry.tID == AvatarComponentType::Frame; });
    ApplyAvatar(avatar);
  } else if (_legacyAvatar->TrySetLegacyAvatar(code)) {
    // The rig is hidden now, so the same mapped code must be drawn again if it comes back.
    _mappedCode.clear();
    _legacyAvatar->Object().SetActive(true);
    _avatarRigged->Object().SetActive(false);
  } else if (!IsValidAvatarCode(code)) {
    SetDefaultAvatar();
  } else if (code != _mappedCode) {
    SetMappedAvatar();
  }
}

void UserAvatar::ApplyAvatar(const Record& avatar) { avatar ? ShowRig().SetAvatar(avatar) : SetDefaultAvatar(); }

// Built anew, or a reused row would keep the frame of a player who wears one on the default avatar.
void UserAvatar::SetDefaultAvatar() { ShowRig().SetAvatar(_avatarRigged->Source().CreateDefaultAvatarData()); }

void UserAvatar::SetMappedAvatar(std::string_view code) {
  ShowRig().MapAndSetAvatar(code);
  // Noted after the drawing, because ShowRig clears it.
  _mappedCode = code;
}

std::vector<AvatarComponentModel> UserAvatar::RandomizeAvatar() { return ShowRig().RandomizeAvatar(); }

AvatarRigged& UserAvatar::ShowRig() {
  // Something is drawn right now, so an older request mustn't replace it at Start.
  _pending.reset();
  _mappedCode.clear();
  _legacyAvatar->TrySetLegacyAvatar("");
  _legacyAvatar->Object().SetActive(false);
  _avatarRigged->Object().SetActive(true);
  return *_avatarRigged;
}

void UserAvatar::SetEditorMode(bool isEditorMode) { _avatarRigged->EditorMode = isEditorMode; }

void UserAvatar::CreateStarterAvatar() { ShowRig().CreateStarterAvatar(); }

void UserAvatar::SetAvatarComponent(const CosmeticComponentPublicData& entry) {
  // With the legacy avatar showing, the part needs a whole avatar to go on, so the default is
  // drawn first.
  if (!_avatarRigged->Object().IsActive()) SetDefaultAvatar();
  // The rig no longer matches the mapped code, and asking for that code again must redraw it.
  _mappedCode.clear();
  _avatarRigged->SetPart(entry);
}

CosmeticsAvatarPublicData UserAvatar::GetCurrentAvatarData() const { return _avatarRigged->GetAvatar(); }

CosmeticsAvatarPublicData UserAvatar::GetCurrentBaseAvatarData() const {
  std::vector<std::string> baseTypes;
  for (const auto* type : _avatarRigged->Source().GetBaseAvatarComponentTypes()) baseTypes.push_back(type->Name());
  // Before Start the rig doesn't have the requested record yet, so the pending one answers. A
  // pending code alone can't, and then the rig is asked.
  return ItemsOfTypes(_pending && _pending->avatar ? *_pending->avatar : GetCurrentAvatarData(), baseTypes);
}

CosmeticsAvatarPublicData UserAvatar::GetCurrentItemsByTypes(const std::vector<std::string>& types) const {
  return ItemsOfTypes(GetCurrentAvatarData(), types);
}

std::optional<CosmeticComponentPublicData> UserAvatar::GetCurrentComponentFromType(
    const AvatarComponentType& type) const {
  const CosmeticsAvatarPublicData avatar = GetCurrentAvatarData();
  const auto* entry = FindWithType(avatar, type.Name());
  // The entry lies in a local copy of the avatar, so it is returned by value.
  return entry ? std::optional(*entry) : std::nullopt;
}

int UserAvatar::GetAvatarItemIndexFromType(int legacyType) const {
  return _legacyAvatar->GetAvatarItemIndexFromType(legacyType);
}

// Judges the last code applied, even where a record was drawn in its place.
bool UserAvatar::HasValidAvatar() const { return IsValidAvatarCode(_legacyAvatarCode); }
bool UserAvatar::HasFlagAvatar() const { return services::VXLanguageHelper::IsValidLocale(_legacyAvatarCode); }
bool UserAvatar::HasRemoteAvatar() const { return _legacyAvatar->HasRemoteAvatar(); }

const Register<UserAvatar> registered;

}  // namespace vexmo::social
