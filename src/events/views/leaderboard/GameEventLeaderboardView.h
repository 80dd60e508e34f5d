/*
 * The base for leaderboards of events, plain or specialised. SetModel must come before Start, as
 * Start reads the model to choose what to show. A subclass can put its own onboarding in place of
 * the board, reserve room for its own buttons, and show its own data through ShowBoard. The model,
 * the event and the leaderboard are shared with subclasses, while the climb and the refresh stay
 * private here.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "events/framework/GameEventLeaderboardViewModel.h"
#include "party/leaderboard/ILeaderboardParticipant.h"
#include "party/leaderboard/LeaderboardAnimationModel.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/views/UIViewController.h"

namespace vexmo::party {
class LeaderboardAnimator;
class PartyEventLeaderboardData;
class PartyLeaderBoard;
class PartyLeaderboardHeaderCell;
}  // namespace vexmo::party

namespace vexmo::ui {
class InfoButton;
}

namespace vexmo::events {

class EventLeaderboardPopupMessage;
class StartPlayButtons;
struct EventMainBackButton;

// The ranking of the open event, in which the own row climbs once after each game.
class GameEventLeaderboardView : public ui::UIViewController {
 public:
  // The answer comes from the field "claimsHere" and doesn't depend on the state of the event.
  bool IsClaimSupported() const { return _isClaimFromLeaderboard; }

  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Navigateback(bool triggeredByAndroidBack = false) override;  // to the meta
  std::string GetTrackingValue() const override;
  void Start() override;

  // The country icon and the info button are optional, so code that uses them has to check them
  // first.
  static constexpr auto Fields() {
    using V = GameEventLeaderboardView;
    return ExtendFields<UIViewController>(
        Field("leaderboard", &V::_leaderboard), Field("climb", &V::_climb), Field("headerCell", &V::_headerCell),
        Field("countdown", &V::_countdown), Field("eventIcon", &V::_eventIcon),
        Optional("countryIcon", &V::_countryIcon), Field("eventName", &V::_eventName),
        Field("playButtons", &V::_playButtons), Field("popupMessage", &V::_popupMessage),
        Optional("infoButton", &V::_infoButton), Field("claimsHere", &V::_isClaimFromLeaderboard));
  }

 protected:
  using Board = std::shared_ptr<party::PartyEventLeaderboardData>;

  // Called from Start after the handlers are added. An override that returns true must show
  // something itself, because neither board nor climb follows.
  virtual bool TryShowOnboarding() { return false; }  // in place of the leaderboard
  // Reads _model, so it may be asked only after SetModel has found one. ShowBoard uses the answer
  // to keep the rows clear of the buttons.
  virtual bool HasButtons() const { return _model->AllowPlayFromLeaderboard; }
  void ShowBoard(Board board, bool useFloatingSelf);

  std::shared_ptr<GameEventLeaderboardViewModel> _model;
  std::shared_ptr<EventData> _event;
  Ref<party::PartyLeaderBoard> _leaderboard;

 private:
  void ShowHeader();
  void Refresh();
  // A forced position counts from 0, and -1 forces none.
  Board MakeBoard(int forcedLocalPosition = -1) const;
  void ShowLeaderboard();
  // Changes climb: the places and merged rows are filled in from the current standings.
  void ShowLeaderboardWithAnimation(party::LeaderboardAnimationModel& climb);
  void OnBackButton(const EventMainBackButton&);

  Ref<party::LeaderboardAnimator> _climb;
  Ref<party::PartyLeaderboardHeaderCell> _headerCell;
  Ref<ui::PartyEventCountdownTimerText> _countdown;
  Ref<Image> _eventIcon, _countryIcon;
  Ref<Text> _eventName;
  Ref<StartPlayButtons> _playButtons;
  Ref<EventLeaderboardPopupMessage> _popupMessage;
  Ref<ui::InfoButton> _infoButton;
  bool _isClaimFromLeaderboard = false;
  // Set when a board is shown at rest or a climb has landed; Refresh does nothing before that.
  bool _isAtRest = false;  // no climb and no onboarding
};

}  // namespace vexmo::events
