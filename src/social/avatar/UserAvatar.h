#pragma once

#include "engine/canvas/Text.h"
#include "engine/core/Event.h"
#include "social/avatar/AvatarAnimationType.h"
#include "social/avatar/AvatarRecord.h"

namespace vexmo::account {
struct Progress;
}

namespace vexmo::social {

class AvatarRigged;
class LegacyUserAvatar;

// Shows any player's face: the template "UserAvatar", at any size. What is asked for before its start is drawn then.
class UserAvatar : public Component {
 public:
  using Record = std::optional<CosmeticsAvatarPublicData>;

  Event<const AvatarComponentModel&> AvatarChanged;

  // The level badge shows where a progress is given. Empty cosmetics give the default avatar.
  void SetAvatar(const account::CosmeticsData& cosmetics, const account::Progress* progress = nullptr);
  void SetAvatar(const Record& avatar, const std::optional<std::string>& code,
                 const account::Progress* progress = nullptr);
  void SetLocalUserAvatar();
  void UpdateLevelCounter(const account::Progress* progress);
  void PlayAnimation(AvatarAnimationType type);

  // A record with items wins over the code.
  void ApplyAvatar(Record avatar, const std::string& code);
  void ApplyAvatar(const Record& avatar);
  void SetDefaultAvatar();
  void SetMappedAvatar() { SetMappedAvatar(_legacyAvatarCode); }
  void SetMappedAvatar(std::string_view code);
  std::vector<AvatarComponentModel> RandomizeAvatar();

  // For the editor.
  void SetEditorMode(bool isEditorMode);
  void CreateStarterAvatar();
  void SetAvatarComponent(const CosmeticComponentPublicData& entry);
  CosmeticsAvatarPublicData GetCurrentAvatarData() const;
  CosmeticsAvatarPublicData GetCurrentBaseAvatarData() const;
  CosmeticsAvatarPublicData GetCurrentItemsByTypes(const std::vector<std::string>& types) const;
  std::optional<CosmeticComponentPublicData> GetCurrentComponentFromType(const AvatarComponentType& type) const;
  int GetAvatarItemIndexFromType(int legacyType) const;

  // Of the last draw.
  const std::string& LegacyAvatarCode() const { return _legacyAvatarCode; }
  bool HasValidAvatar() const;
  bool HasFlagAvatar() const;
  bool HasNoAvatar() const { return _legacyAvatarCode.empty(); }
  bool HasRemoteAvatar() const;

  void Start() override;

  static constexpr auto Fields() {
    using A = UserAvatar;
    return FieldTable(Field("legacy", &A::_legacyAvatar), Field("rig", &A::_avatarRigged),
                      Optional("levelCounter", &A::_levelCounter), Optional("levelText", &A::_levelText),
                      Field("disableFrame", &A::_disableFrame), Field("localUser", &A::_setAsLocalUser),
                      Field("code", &A::_legacyAvatarCode));
  }

 private:
  struct Pending {
    Record avatar;
    std::string code;
  };
  AvatarRigged& ShowRig();

  Ref<LegacyUserAvatar> _legacyAvatar;
  Ref<AvatarRigged> _avatarRigged;
  Ref<GameObject> _levelCounter;
  Ref<Text> _levelText;
  bool _disableFrame = false;
  bool _setAsLocalUser = false;

  bool _started = false;
  std::optional<Pending> _pending;
  std::string _legacyAvatarCode;  // a view file may name one to begin with
  std::string _mappedCode;        // that the rig shows, if it shows one
};

}  // namespace vexmo::social
