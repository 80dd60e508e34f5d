/*
 * Declares the part of the editor that owns the change of layout and gives access to the card.
 * InitProfilePopup fills the card, with or without a player, and SetProfileTheme changes its theme
 * afterwards. ToggleState flips the state that IsShowingThemeEditor reports.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Tween.h"
#include "services/texts/LocalisedText.h"
#include "social/profile/ProfilePopup.h"

namespace vexmo::account {
// Only named by reference here, so the declaration will do.
struct UserUpdatedMessage;
}

namespace vexmo::social {

// Changes the editor between the avatar, close up, and the themes, below the whole card.
class ThemeUISwitcher : public Component {
 public:
  void InitProfilePopup(bool hasPlayer);  // without one the card is a bare ground for the avatar
  // Changes the card alone; nothing is recorded here as the player's choice.
  void SetProfileTheme(const std::string& themeId) { _profilePopup->SetThemeWithId(themeId); }
  ProfilePopup& Card() const { return *_profilePopup; }

  bool IsShowingThemeEditor() const { return _isShowingThemeEditor; }
  // Does nothing while the card is still scaling from the last call.
  void ToggleState();

  void Start() override;

  static constexpr auto Fields() {
    using S = ThemeUISwitcher;
    return FieldTable(Field("card", &S::_profilePopup), Field("avatarOnly", &S::_avatarOnly),
                      Field("themeOnly", &S::_themeOnly), Field("save", &S::_saveButton),
                      Field("saveTarget", &S::_saveTarget), Field("toggle", &S::_themeButton),
                      Field("toggleTarget", &S::_themeTarget), Field("toggleIcon", &S::_themeIcon),
                      Field("toggleLabel", &S::_themeLabel), Field("activeSprite", &S::_activeSprite),
                      Field("inactiveSprite", &S::_inactiveSprite));
  }

 private:
  void OnUserUpdated(const account::UserUpdatedMessage& message);

  Ref<ProfilePopup> _profilePopup;
  Ref<CanvasGroup> _avatarOnly, _themeOnly;
  Ref<GameObject> _saveButton, _saveTarget, _themeButton, _themeTarget;
  Ref<Image> _themeIcon;
  Ref<services::LocalisedText> _themeLabel;  // spoken
  SpriteRef _activeSprite, _inactiveSprite;

  // Filled in Start, so ToggleState relies on Start having run.
  Vector2 _savePlace, _themePlace;  // beside the avatar
  Tween _scaling;
  // Flips as the move begins, so it tells where the editor is heading, not whether it has arrived.
  bool _isShowingThemeEditor = false;
};

}  // namespace vexmo::social
