/*
 * Holds what a player's card needs between its model, the server's answers and the turning of its
 * sides. SetModel sets _model and _isLocalPlayer first, as the private methods rely on them. The
 * methods named for an answer write it into the model, then update the parts that show it. Flip
 * and TurnOver share _flip and _showingStatsSide, so that one turn runs at a time. The avatar
 * editor works on the same card through the public methods for theme, name and header.
 */
#pragma once

#include "social/profile/ProfileViewModel.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/views/UIViewController.h"

namespace vexmo {
// Declarations are enough for these types, since the header holds them through Ref or names them
// in pointers and references.
class Text;
}

namespace vexmo::ui {
class LoaderSmall;
class ThemableView;
class ThemeData;
class VXButton;
}  // namespace vexmo::ui

namespace vexmo::party {
class PartyXPDisplay;
}

namespace vexmo::social {

class BestCategoryIconController;
class CellProfileMedalStats;
class ProfileStatsSide;
class PublicUserActions;
class UserHeaderComponent;
class UsernameEditor;

// A player's card. Its front says who they are; the local player's own turns over to their statistics.
class ProfilePopup : public ui::UIViewController {
 public:
  // Unless it is forced it waits for the popups before it.
  static ProfilePopup* Open(const ProfileViewModel& model, bool forced = false);

  // The close button raises it as well, since both taps end in Dismiss. It comes after the
  // navigation back.
  Event<> OnDismissed;  // by a tap beside it

  void SetModel(const ui::ViewModelRef& viewModel) override;
  std::string GetTrackingValue() const override;

  // For the editor, whose preview this is.
  void SetTheme(account::VexmoUser user);
  void SetThemeWithId(const std::optional<std::string>& themeId);
  const ui::ThemeData* GetCurrentTheme() const;
  void SetUsernameInModel(const std::string& username);
  UserHeaderComponent& FrontHeader() const;

  void SetFrontEnabled(bool isEnabled) { _front->SetActive(isEnabled); }
  void SetStatsSideEnabled(bool isEnabled);

  void Awake() override;
  // This may run before there is a model; RefreshHeaders then returns at once.
  void OnEnable() override { RefreshHeaders(); }
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using P = ProfilePopup;
    // The names tie the view file's entries to the members, so a name changed here must change
    // there too. The base's own fields are kept.
    return ExtendFields<UIViewController>(
        Field("flipScale", &P::_flipCardScale), Field("flipDuration", &P::_flipCardDuration), Field("card", &P::_popup),
        Field("front", &P::_front), Field("statsSide", &P::_statsSide), Field("theme", &P::_themableView),
        Field("frontHeader", &P::_profileHeader), Field("backHeader", &P::_profileHeaderBack),
        Field("username", &P::_usernameEditor), Field("actions", &P::_publicUserActionButtons),
        Field("edit", &P::_editButton), Field("avatarEdit", &P::_avatarEditButton), Field("close", &P::_closeButton),
        Field("seeStats", &P::_seeStatsButton), Field("back", &P::_backButton), Field("loader", &P::_loadingDots),
        Field("streak", &P::_dailyQuizStreakCount), Field("medals", &P::_medalsArea),
        Field("bestCategories", &P::_bestCategoryIconController), Field("partyXp", &P::_partyXpDisplay));
  }

 private:
  void ShowLocalPlayer();
  // Taken by value because the rank and rating are filled in before it is stored.
  void OnLocalStatistics(VexmoUserStatisticsClassic statistics);
  void OnLocalRanking(const VexmoUserStatisticsClassic& ranking);
  void ShowOtherPlayer();
  void OnOtherStatistics(const VexmoUserStatisticsClassic& statistics);
  void SetRating(int rating);
  void RefreshHeaders();
  // Reads PartyProgression from the model, so the caller sets that first.
  void ShowProgress(const account::PartyProgressionDataMain& party, int streak, bool offersMedals);
  void Wink();
  void Flip();
  Routine TurnOver();
  void ListenToBackground();
  void Refresh();
  void Dismiss();

  // The card's height factor when it is edge on; it grows back to 1 in the second half.
  float _flipCardScale = 0.8f;
  // For the whole turn, of which each half takes one half.
  double _flipCardDuration = 1;
  Ref<GameObject> _popup, _front;
  Ref<ProfileStatsSide> _statsSide;
  Ref<ui::ThemableView> _themableView;
  Ref<UserHeaderComponent> _profileHeader, _profileHeaderBack;
  Ref<UsernameEditor> _usernameEditor;
  Ref<PublicUserActions> _publicUserActionButtons;
  Ref<ui::VXButton> _editButton, _avatarEditButton, _closeButton, _seeStatsButton, _backButton;
  Ref<ui::LoaderSmall> _loadingDots;
  Ref<Text> _dailyQuizStreakCount;
  Ref<CellProfileMedalStats> _medalsArea;
  Ref<BestCategoryIconController> _bestCategoryIconController;
  Ref<party::PartyXPDisplay> _partyXpDisplay;

  // Null until SetModel receives a ProfileViewModel. Callbacks and the card share it, and it is
  // changed in place.
  std::shared_ptr<ProfileViewModel> _model;
  Promise<VexmoUserStatisticsClassic> _statistics;       // the local player's
  std::optional<ui::LoadingOverlay> _waitForStatistics;  // of a player who turned the card before they came
  RoutineHandle _flip;
  bool _isLocalPlayer = false;
  // Changes at the end of a turn, so during one it still names the side the turn began with.
  bool _showingStatsSide = false;
};

}  // namespace vexmo::social
