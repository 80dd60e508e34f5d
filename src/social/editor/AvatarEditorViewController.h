/*
 * Puts the avatar, its tabs of items, the list of themes and the switcher between them on one
 * screen. AvatarEditorViewModel tells it what to begin with and whether the result is saved or
 * only handed back. New items arrive through AvatarDidChange and a new theme through
 * OnThemeSelected, and one AvatarEdits holds what was tried on. Saving and leaving can go through
 * popups, so both popup methods are told whether the player is on the way out.
 */
#pragma once

#include "social/avatar/UserAvatar.h"
#include "social/editor/AvatarEdits.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/looks/CustomColor.h"

namespace vexmo::social {

// Declaring these is enough here, as the class holds them by Ref or takes them by reference; code
// that calls their members needs their own headers.
class AvatarEditorPager;
class AvatarEditorSubViewController;
class ThemeData;
class ThemeEditorScrollView;
class ThemeUISwitcher;

struct AvatarEditorViewModel : ui::IViewModel {
  std::optional<services::CosmeticsPublicData> CosmeticsData;  // to begin with, in place of the stored ones
  bool IsCreateAccount = false;                                // nothing is saved: the avatar is handed back
};

// Where the player changes their avatar and the theme of their card.
class AvatarEditorViewController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Navigateback(bool = false) override;  // asks first where something would be lost
  static void PlayAudio(int partIndex);      // skin, eyes, mouth, hair, extras
  void Awake() override;
  void LateUpdate() override;

  static constexpr auto Fields() {
    using E = AvatarEditorViewController;
    return ExtendFields<UIViewController>(
        Field("avatar", &E::_userAvatar), Field("tabs", &E::_tabs), Field("tab", &E::_tabTemplate),
        Field("themes", &E::_themeScrollView), Field("switcher", &E::_themeUISwitcher),
        Field("random", &E::_randomAvatarButton), Field("save", &E::_saveAvatarButton),
        Field("toggleTheme", &E::_toggleEditThemeButton),
        Field("levelRequirement", &E::_arenaLevelRequirementContainer), Field("bubble", &E::_speechBubble),
        Field("bubbleText", &E::_arenaLevelRequirementText), Field("warningColor", &E::_saveAnywayColor));
  }

 private:
  using PopupResult = ui::GenericPopupData::PopupResult;

  void ShowFirstAvatar(const AvatarEditorViewModel& model);
  void AddPages();
  void AvatarDidChange(const AvatarComponentModel&);
  bool HasUnsavedChanges() const;
  // Static, so it has no editor at hand whose _edits could sway the answer.
  static bool HasOwnFace();  // else a face is offered
  // A player without a face of their own can save at once, with nothing changed; one who has a
  // face needs at least one unsaved change.
  bool CanSave() const { return !HasOwnFace() || HasUnsavedChanges(); }
  void RefreshEditor();
  void RefreshActivePage(bool gotoSelected);
  void ShowSpeechBubble();

  void OnRandomAvatarClick();
  void OnToggleEditThemeClick();
  void OnThemeSelected(const ThemeData& theme);
  void OnSaveClick();

  void ShowSavePopup(bool isLeaving);
  void ShowGuestCreateAccountPopup(bool isLeaving);
  bool OnGuestWithAvatarChoice(PopupResult result);
  void SaveAvatar();
  services::CosmeticsAvatarPublicData Look() const;
  void HandBack() const;
  void LeaveAfterPopup();

  Ref<UserAvatar> _userAvatar;
  Ref<AvatarEditorPager> _tabs;
  Ref<AvatarEditorSubViewController> _tabTemplate;
  Ref<ThemeEditorScrollView> _themeScrollView;
  Ref<ThemeUISwitcher> _themeUISwitcher;
  Ref<ui::VXButton> _randomAvatarButton, _saveAvatarButton, _toggleEditThemeButton;
  Ref<GameObject> _arenaLevelRequirementContainer, _speechBubble;
  Ref<Text> _arenaLevelRequirementText;
  Ref<ui::TwoColorTintedColor> _saveAnywayColor;

  // Its Begin has to run before its Wear, which lists only what differs from the baseline given to
  // Begin.
  AvatarEdits _edits;
  bool _isCreateAccount = false;
  bool _hasLoadedThemes = false;
  bool _avatarDidChange = false;  // in this frame
};

}  // namespace vexmo::social
