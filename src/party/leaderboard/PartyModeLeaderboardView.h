#pragma once

#include "party/model/PartyParticipant.h"
#include "tracking/typed/GameMode.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::economy {
class CurrencyCounter;
}
namespace vexmo::multiplayer {
struct RefreshRoomsCompleted;
}

namespace vexmo::party {

class HideableBottomUI;
class PartyEventData;
class PartyEventLeaderboardData;
class PartyEventLogoComponent;
class PartyLeaderBoard;
class PartyLeaderboardHeaderCell;
class PartyStarter;

// A party's standings. After a round the player's row climbs to its new place, and the round's result follows.
class PartyModeLeaderboardView : public ui::UIViewController {
 public:
  // The place, from 0, that the local player has among these with such a score.
  static int GetPositionForScore(int score, const PartyParticipants& participants);

  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Navigateback(bool triggeredByAndroidBack = false) override;
  std::string GetTrackingValue() const override;

  void Awake() override;
  void Start() override;

  static constexpr auto Fields() {
    using V = PartyModeLeaderboardView;
    return ExtendFields<UIViewController>(
        Field("playBar", &V::_playAgainButtons), Field("starter", &V::_partyStarter),
        Field("place", &V::_leaderboardHeader), Field("tickets", &V::_currencyCounter), Field("list", &V::_leaderboard),
        Field("empty", &V::_emptyState), Field("timer", &V::_eventTimerText), Field("logo", &V::_eventLogo));
  }

 private:
  void TryShowLeaderboard(bool jumpToLocalUser);
  void ShowLeaderboard(bool jumpToLocalUser);
  Routine ShowLeaderboardWithAnimation();
  void OnClimbed(const PartyParticipants& participants, int before, int after);
  std::shared_ptr<PartyEventLeaderboardData> ShowRows(const PartyParticipants& participants, int forcedPosition,
                                                      bool allowsTaps);
  void ShowResult();
  void ShowPlayBarAfter(double seconds);
  void OnRoomsRefreshed(const multiplayer::RefreshRoomsCompleted&);

  Ref<HideableBottomUI> _playAgainButtons;
  Ref<PartyStarter> _partyStarter;
  Ref<PartyLeaderboardHeaderCell> _leaderboardHeader;
  Ref<economy::CurrencyCounter> _currencyCounter;
  Ref<PartyLeaderBoard> _leaderboard;
  Ref<GameObject> _emptyState;
  Ref<ui::PartyEventCountdownTimerText> _eventTimerText;
  Ref<PartyEventLogoComponent> _eventLogo;

  std::shared_ptr<PartyEventData> _data;
  tracking::GameMode _gameMode;  // until it is closed
  bool _hasShownLeaderboard = false;
  bool _jumpsToPlayer = false;
  bool _animating = false;  // until 5 seconds after the climb, so that a stray tap doesn't close the result away
  bool _started = false;
};

}  // namespace vexmo::party
