#pragma once

#include "tracking/typed/GameMode.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::party {

class HideableBottomUI;
class PartyEventData;
class PartyEventLogoComponent;
class PartyEventScroller;
class PartyStarter;

// A party that the player hasn't played yet: what it is about, what can be won, and the ways in.
class PartyModeEventViewController : public ui::UIViewController {
 public:
  // This screen for a running party, or its standings once the player is among them.
  static void OpenEvent(const std::shared_ptr<PartyEventData>& event);
  static tracking::GameMode EnterGameMode(const std::shared_ptr<PartyEventData>& event);

  void SetModel(const ui::ViewModelRef& viewModel) override;
  std::string GetTrackingValue() const override;
  void ShowLeaderboard();
  void GotoAllRewards();

  void Awake() override;

  static constexpr auto Fields() {
    using E = PartyModeEventViewController;
    return ExtendFields<UIViewController>(Field("timer", &E::_eventTimerText), Field("logo", &E::_logo),
                                          Field("rewards", &E::_scroller), Field("starter", &E::_partyStarter),
                                          Field("playBar", &E::_playButtons));
  }
  static constexpr auto Methods() {
    using E = PartyModeEventViewController;
    return ExtendMethods<UIViewController>(Method("ShowLeaderboard", &E::ShowLeaderboard),
                                           Method("GotoAllRewards", &E::GotoAllRewards));
  }

 private:
  void Init();

  Ref<ui::PartyEventCountdownTimerText> _eventTimerText;
  Ref<PartyEventLogoComponent> _logo;
  Ref<PartyEventScroller> _scroller;
  Ref<PartyStarter> _partyStarter;
  Ref<HideableBottomUI> _playButtons;
  std::shared_ptr<PartyEventData> _data;
  tracking::GameMode _gameMode;  // until it is closed
};

}  // namespace vexmo::party
