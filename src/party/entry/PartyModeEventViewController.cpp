/*
 * Opens and fills the entry screen of a party event. OpenEvent chooses between this screen and the
 * standings. SetModel stores the event, enters its tracking mode and prepares the starter; Init,
 * which runs on OnWillShow, fills the widgets from the stored event and so needs SetModel to have
 * come first.
 */
#include "party/entry/PartyModeEventViewController.h"

#include "party/entry/PartyEventScroller.h"
#include "party/entry/PartyRewardsViewController.h"
#include "party/entry/PartyStarter.h"
#include "party/leaderboard/HideableBottomUI.h"
#include "party/leaderboard/PartyModeLeaderboardView.h"
#include "party/model/PartyEventData.h"
#include "party/round/PartyEventLogoComponent.h"
#include "party/round/PartyGameViewController.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/displayers/UIViewDisplayer.h"

namespace vexmo::party {

using namespace tracking;
using ui::UISystem;

GameMode PartyModeEventViewController::EnterGameMode(const std::shared_ptr<PartyEventData>& event) {
  RuntimeParameters mode;
  mode.GameModeTier1 = mode.HappeningTypeTier1 = "Arena";
  mode.HappeningTypeTier2 = event->GetCategoryId();
  mode.StartTime = event->GetAdjustedStartDateTime();
  mode.EndTime = event->GetAdjustedEndDateTime();
  // The place is looked up when it is asked for, not copied now, and the captured pointer keeps
  // the event alive until then.
  mode.GetLeaderboardPosition = [event] { return event->GetCurrentPositionInEvent(); };
  return TrackingParameters::EnterGameMode(std::move(mode));
}

void PartyModeEventViewController::OpenEvent(const std::shared_ptr<PartyEventData>& event) {
  // An event that is upcoming or over is ignored here without a popup.
  if (event->GetEventState() != ui::EventState::Active) return;
  Tracking::TrackGuiInteractionAutoView(event->GetEventId());
  event->UpdateRewardBadges();
  if (event->UserHasPlayed())
    UISystem::Instance()->ShowPopup<PartyModeLeaderboardView>(event, false);
  else
    UISystem::Instance()->ShowFullScreen<PartyModeEventViewController>(event);
  Tracking::TrackFunnel(FirstTimeFunnel, 5, 3);
}

void PartyModeEventViewController::Awake() {
  OnWillShow.Add({this, &PartyModeEventViewController::Init});
  OnClosed.Add({this, [this] { _gameMode = nullptr; }});
}

void PartyModeEventViewController::SetModel(const ui::ViewModelRef& viewModel) {
  _data = ui::ModelAs<PartyEventData>(viewModel);
  if (_data) _gameMode = EnterGameMode(_data);
  // The callback holds its own copy of the event and nothing of this controller, because a paid
  // round may start after the view with the buttons has gone.
  _partyStarter->Init(_data, std::bind_front(PartyGameViewController::Open, _data));
}

void PartyModeEventViewController::Init() {
  if (!_data) return;
  _logo->Show(*_data);
  // The first argument is true for an event that isn't active. The countdown below passes true as
  // well, so a screen left open follows the event when its time runs out.
  _playButtons->SetStatus(_data->GetEventState() != ui::EventState::Active, false, 0);
  _eventTimerText->Init(*_data);
  _eventTimerText->StartCountdown({this, [this] { _playButtons->SetStatus(true, true, 0); }});
  Log::Information("SetMode {}", _data->UserHasPlayed());
  _scroller->SetRewards(_data->GetRewards());
}

std::string PartyModeEventViewController::GetTrackingValue() const { return _data ? _data->GetEventId() : ""; }

void PartyModeEventViewController::ShowLeaderboard() {
  _data->SetShowAnimatedLeaderboard(false);
  UISystem::Instance()->ShowFullScreen<PartyModeLeaderboardView>(_data);
}

void PartyModeEventViewController::GotoAllRewards() {
  UISystem::Instance()->ShowFullScreen<PartyRewardsViewController>(_data);
}

const Register<PartyModeEventViewController> registered;

}  // namespace vexmo::party
