#pragma once

#include "engine/canvas/Image.h"
#include "social/avatar/legacy/AvatarCode.h"
#include "social/avatar/legacy/AvatarGraphics.h"

namespace vexmo::social {

// Draws an avatar code as it stands: a flag, a picture from the web, the bot, or the five layers of the old look.
class LegacyUserAvatar : public Component {
 public:
  static constexpr std::string_view SantaBotCode = "SantaBot";

  const std::string& AvatarCode() const { return _avatarCode; }  // of what is shown
  bool HasRemoteAvatar() const;
  bool HasFlagAvatar() const;
  bool HasNoAvatar() const { return _avatarCode.empty(); }
  bool HasValidAvatar() const { return IsValidAvatarCode(_avatarCode); }

  // False, with nothing redrawn, for a code that is neither the bot, a locale nor a picture of the game server.
  bool TrySetLegacyAvatar(const std::string& code);
  void SetCustomAvatarFlag(const std::string& locale);
  void SetCustomAvatarRemote(const std::string& url);  // the flag of the content locale until the picture is there
  void SetNoAvatar();

  void SetLegacyAvatar(const std::string& code);
  void SetAvatarType(int number, int type, bool refresh);
  void RandomizeAvatar(bool allowNoAvatar, bool isFullyRandom, bool allowLockedPieces);
  int GetAvatarItemIndexFromType(int type) const;  // -1 for none
  bool HasAvatarSet() const;

  static constexpr auto Fields() {
    using A = LegacyUserAvatar;
    return FieldTable(Field("graphics", &A::_avatarGraphics), Field("layers", &A::_layers),
                      Field("picture", &A::_picture), Field("santaBot", &A::_santaBotSprite));
  }

 private:
  void ShowPicture(SpriteRef sprite);
  void ShowLayer(int type, SpriteRef sprite);
  void ExcludeLockedAvatars();
  void RefreshAvatar();

  Ref<AvatarGraphics> _avatarGraphics;
  std::vector<Ref<Image>> _layers;  // by legacy type; left out where the rig draws the old look
  Ref<Image> _picture;
  SpriteRef _santaBotSprite;
  LegacyNumbers _numbers;
  std::string _avatarCode;
};

}  // namespace vexmo::social
