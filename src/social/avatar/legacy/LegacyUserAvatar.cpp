/*
 * Draws an old avatar code either as one picture or as layers. Flags, remote pictures, the bot and
 * the missing avatar go through ShowPicture, which empties the layers; numbers go through
 * RefreshAvatar, which hides the picture and builds the code anew. _avatarCode names what is
 * shown, and _numbers holds the choice for each layer.
 */
#include "social/avatar/legacy/LegacyUserAvatar.h"

#include "backend/VantorConfig.h"
#include "engine/core/Random.h"
#include "services/extensions/StringExtensions.h"
#include "services/images/CloudImageCache.h"
#include "services/language/FlagsSource.h"

namespace vexmo::social {

using services::VXLanguageHelper;

namespace {
constexpr int LockedEyes = 20, LockedHat = 12;
// By legacy type: a draw of 0.4 keeps the hair, whose chance is 0.5, but picks a new hat, whose
// chance is 0.3.
constexpr double ChanceToKeep[LegacyTypeCount] = {0.2, 0.25, 0.24, 0.5, 0.3};

bool IsLegacyType(int type) { return type >= 0 && type < LegacyTypeCount; }
}  // namespace

// Other players choose these addresses, and nobody's device is sent to a stranger's. The social network's pictures come
// from the game server too.
bool LegacyUserAvatar::HasRemoteAvatar() const {
  return services::IsValidUri(_avatarCode) && backend::VantorConfig::Instance().IsOnServer(_avatarCode);
}
bool LegacyUserAvatar::HasFlagAvatar() const { return VXLanguageHelper::IsValidLocale(_avatarCode); }

bool LegacyUserAvatar::TrySetLegacyAvatar(const std::string& code) {
  if (code == _avatarCode) return !code.empty();
  // Stored before the tests, because HasFlagAvatar and HasRemoteAvatar read the member and not the
  // argument.
  _avatarCode = code;
  if (code == SantaBotCode)
    ShowPicture(_santaBotSprite);
  else if (HasFlagAvatar())
    SetCustomAvatarFlag(code);
  else if (HasRemoteAvatar())
    SetCustomAvatarRemote(code);
  else
    _avatarCode.clear();
  return !_avatarCode.empty();
}

void LegacyUserAvatar::SetCustomAvatarFlag(const std::string& locale) {
  _numbers = {};
  _avatarCode = locale;
  ShowPicture(services::FlagsSource::Instance().GetFlag(locale));
}

void LegacyUserAvatar::SetCustomAvatarRemote(const std::string& url) {
  // This call writes the locale into _avatarCode, so the address has to be stored after it, or the
  // callback would never find its own address there.
  SetCustomAvatarFlag(VXLanguageHelper::GetCurrentLocale());
  _avatarCode = url;
  const auto show = [this, url](const SpriteRef& sprite) {
    // A picture that arrives after another avatar was set finds a different code and is dropped.
    // Without a sprite the flag stays.
    if (sprite && _avatarCode == url) ShowPicture(sprite);
  };
  services::CloudImageCache::Instance().Get(url, {this, show}, true);
}

void LegacyUserAvatar::SetNoAvatar() {
  _numbers = {};
  _avatarCode.clear();
  ShowPicture(_avatarGraphics->NoAvatar());
}

void LegacyUserAvatar::ShowPicture(SpriteRef sprite) {
  // Null sprites switch the layers off, so that nothing of the old look is drawn together with the
  // picture.
  for (int type = 0; type < LegacyTypeCount; ++type) ShowLayer(type, nullptr);
  _picture->SetSprite(std::move(sprite));
  _picture->SetEnabled(true);
}

void LegacyUserAvatar::ShowLayer(int type, SpriteRef sprite) {
  // A rig may have fewer layers than there are legacy types; the types beyond them are skipped.
  if (type >= std::ssize(_layers)) return;
  // Tested before the next line moves the sprite away.
  _layers[type]->SetEnabled(sprite != nullptr);
  _layers[type]->SetSprite(std::move(sprite));
}

void LegacyUserAvatar::SetLegacyAvatar(const std::string& code) {
  _numbers = IsValidAvatarCode(code) ? ParseAvatarCode(code) : LegacyNumbers();
  // One pair that is no number is enough to show no avatar at all.
  HasAvatarSet() ? RefreshAvatar() : SetNoAvatar();
}

void LegacyUserAvatar::SetAvatarType(int number, int type, bool refresh) {
  // Without a refresh only the number changes, so several pieces can be set and then drawn once.
  if (IsLegacyType(type)) _numbers[type] = number;
  if (refresh) RefreshAvatar();
}

void LegacyUserAvatar::RandomizeAvatar(bool allowNoAvatar, bool isFullyRandom, bool allowLockedPieces) {
  if (allowNoAvatar && Random::Fraction() > 0.9) return SetNoAvatar();
  for (int type = 0; type < LegacyTypeCount; ++type)
    if (isFullyRandom || Random::Fraction() > ChanceToKeep[type])
      _numbers[type] = Random::Whole(_avatarGraphics->GetCountForIndex(type));
  // Runs after the draw, so it also replaces a locked piece that was kept from before.
  if (!allowLockedPieces) ExcludeLockedAvatars();
  RefreshAvatar();
}

void LegacyUserAvatar::ExcludeLockedAvatars() {
  if (_numbers[LegacyEyes] == LockedEyes) _numbers[LegacyEyes] = 0;
  if (_numbers[LegacyHat] == LockedHat) _numbers[LegacyHat] = 0;
}

void LegacyUserAvatar::RefreshAvatar() {
  _picture->SetEnabled(false);
  _avatarCode.clear();
  for (int type = 0; type < LegacyTypeCount; ++type) {
    // Two digits keep the pairs aligned: 3 becomes "03". A missing number adds no digits, although
    // its layer shows sprite 0.
    if (_numbers[type]) _avatarCode += fmt::format("{:02}", *_numbers[type]);
    ShowLayer(type, _avatarGraphics->GetSprite(type, _numbers[type].value_or(0)));
  }
}

int LegacyUserAvatar::GetAvatarItemIndexFromType(int type) const {
  return IsLegacyType(type) ? _numbers[type].value_or(-1) : -1;
}

bool LegacyUserAvatar::HasAvatarSet() const {
  return std::ranges::all_of(_numbers, [](const auto& number) { return number.has_value(); });
}

const Register<LegacyUserAvatar> registered;

}  // namespace vexmo::social
