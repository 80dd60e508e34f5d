/*
 * Declares the party page, which joins the player's level display with the list of parties and
 * offers the badges and the profile as actions. The private handlers are hooked to the page's
 * events in Awake and aren't meant to be called in any other order. The state at the end spans
 * several of them: the welcome day, the running XP animations and the delayed daily reward check.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "party/home/PartyEventListScrollView.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::social {
// Declared here without their headers, because this class holds them only through Ref; the source
// file includes the full types.
class UserAvatar;
}

namespace vexmo::ui {
class InfoButton;
}

namespace vexmo::party {

class LevelUpRewardController;
class PartyXPDisplay;
struct PartyXPChangeData;

// The party's page of the navigation bar: the player's level above the list of parties.
class PartyHomeViewController : public ui::BaseScrollerViewController<PartyHomeViewModel, PartyEventListScrollView> {
 public:
  static constexpr const char* Tag = "PartyHomeView";

  // Ignores the model it is given: ReloadEvents fetches the events itself.
  void SetModel(const ui::ViewModelRef&) override {}
  std::unique_ptr<ui::IUnreadDataHandle> GetUnreadHandle() override;
  void ShowBadges();
  void ShowProfilePopup();

  void Awake() override;

  static constexpr auto Fields() {
    using H = PartyHomeViewController;
    return ExtendFields<BaseScrollerViewController>(
        Field("avatar", &H::_avatar), Field("xp", &H::_xpDisplay), Field("levelUpBox", &H::_levelUpBox),
        Field("player", &H::_playerGroup), Field("claimOverlay", &H::_claimRewardController),
        Field("listGroup", &H::_canvasGroupEventList), Field("info", &H::_infoButton),
        Field("theme", &H::_themableView), Field("welcomePopup", &H::_welcomePopup));
  }
  static constexpr auto Methods() {
    using H = PartyHomeViewController;
    return ExtendMethods<BaseScrollerViewController>(Method("ShowBadges", &H::ShowBadges),
                                                     Method("ShowProfilePopup", &H::ShowProfilePopup));
  }

 private:
  void WillShow();
  void ShowPlayer();
  void Shown();
  void WillHide();
  void ReloadEvents();
  void UpdateXpBar();
  void OnXpGained(const PartyXPChangeData& change, float delay);
  Routine Welcome();
  void TryShowDailyRewardPopup();
  void CheckDailyReward();

  Ref<social::UserAvatar> _avatar;
  Ref<PartyXPDisplay> _xpDisplay;
  Ref<LevelUpRewardController> _levelUpBox;
  // The first is closed to touches during XP animations, the second fades the list in.
  Ref<CanvasGroup> _playerGroup, _canvasGroupEventList;
  Ref<ui::InfoButton> _infoButton;
  Ref<ClaimRewardController> _claimRewardController;
  Ref<ui::ThemableView> _themableView;
  Ref<ui::UIViewController> _welcomePopup;

  DateTime _welcomeDay;  // of the welcome during this showing, which then has no daily reward that day
  // Above 0 while the bar moves; UpdateXpBar then leaves it alone.
  int _xpAnimations = 0;
  // Holds at most one pending check, as it is cancelled before each new one.
  DelayedCall _dailyRewardCheck;
};

}  // namespace vexmo::party
