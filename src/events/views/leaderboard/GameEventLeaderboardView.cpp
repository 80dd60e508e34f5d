/*
 * Shows the ranking of an event and animates the own row after a game. SetModel takes the event
 * and fills the header, and Start then chooses between onboarding, a plain board and a climb. Each
 * of these builds its rows with MakeBoard or a subclass's own data and hands them to ShowBoard. A
 * global event differs from a room event throughout: it has its own data type, and a floating own
 * row in place of a jump to it. Refreshes count only once the board is at rest.
 */
#include "events/views/leaderboard/GameEventLeaderboardView.h"

#include "engine/input/Input.h"
#include "engine/objects/ComponentClass.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/energy/StartPlayButtons.h"
#include "events/framework/EventMessages.h"
#include "events/framework/GameEventService.h"
#include "events/global/GlobalLeaderboardData.h"
#include "events/shell/EventLeaderboardPopupMessage.h"
#include "events/shell/EventMainView.h"
#include "party/leaderboard/LeaderboardAnimator.h"
#include "party/leaderboard/PartyLeaderBoard.h"
#include "party/leaderboard/PartyLeaderboardHeaderCell.h"
#include "party/leaderboard/Standings.h"
#include "services/bus/Broadcaster.h"
#include "services/language/FlagsSource.h"
#include "tracking/Tracking.h"
#include "ui/widgets/RemotePicture.h"
#include "ui/widgets/buttons/InfoButton.h"

namespace vexmo::events {

void GameEventLeaderboardView::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<GameEventLeaderboardViewModel>(viewModel);
  // Without a model of the right type _event stays as it was, and Start goes no further than the
  // base class.
  if (!_model) return;
  _event = _model->EventData;
  ShowHeader();

  using enum EventMainViewComponents;
  const bool mayPlay = _model->AllowPlayFromLeaderboard;
  GameEventService::Instance().MainView()->EnableTopBarComponents(
      mayPlay ? TopBarComponents{BackButton, Currency, EnergyBar} : TopBarComponents{BackButton});
  // ShowBoard later reads this active flag to decide how much room the buttons need, so it has to
  // be set before a board is shown.
  _playButtons->Object().SetActive(mayPlay);
  if (mayPlay) _playButtons->SetRewardedVideoPlacementName(_model->RewardedVideoPlacementName);
}

void GameEventLeaderboardView::ShowHeader() {
  const EventCustomJsonData& customData = _event->CustomData();
  _eventName->Content = _event->GetDisplayName();
  // The sprite that the icon already has serves as the placeholder for the remote picture.
  if (const auto& cell = customData.StartNewGameCellConfig; cell && !cell->Icon.empty())
    ui::ShowRemotePicture(*_eventIcon, cell->Icon, {.placeholder = _eventIcon->Sprite()->Name()});
  if (_countryIcon) {
    _countryIcon->Object().SetActive(customData.UseGlobalLeaderboard);
    _countryIcon->SetSprite(services::FlagsSource::Instance().GetFlag());
  }
  if (_infoButton) {
    _infoButton->Object().SetActive(!customData.InfoPopupKey.empty());
    if (!customData.InfoPopupKey.empty()) _infoButton->SetLocalizationKey(customData.InfoPopupKey);
  }
  // Positions in the event count from 0 and the header shows them from 1, so position 4 reads as
  // 5.
  _headerCell->SetPosition(_event->GetCurrentPositionInEvent() + 1);
  _countdown->Init(*_event);
  // In any other state the text is initialised but no countdown runs.
  if (const EventState state = _event->GetEventState(); state == EventState::Active || state == EventState::Upcoming)
    _countdown->StartCountdown([] { Log::Warning("EVENT ENDED!"); });
}

void GameEventLeaderboardView::Start() {
  UIViewController::Start();
  if (!_model) return;
  OnRefresh.Add({this, &GameEventLeaderboardView::Refresh});
  services::Broadcaster::Subscribe<EventMainBackButton>().Do({this, &GameEventLeaderboardView::OnBackButton});
  // Onboarding takes the place of everything below, so _isAtRest stays false and a refresh can't
  // replace what it shows.
  if (TryShowOnboarding()) return;

  // Behind a message the climb would be missed: it waits for the next showing.
  const auto climb = _model->PopupMessage.empty() ? _event->GetLeaderboardAnimationModel() : nullptr;
  _popupMessage->ShowMessage({_model->PopupMessage});
  if (!climb) return ShowLeaderboard();
  ShowLeaderboardWithAnimation(*climb);
  // This has to follow the call above, which writes the final PositionAfterGame into the model.
  tracking::Tracking::TrackLeaderboardPosition(climb->PositionAfterGame);
  // Cleared last, so that the same climb isn't played again at the next showing.
  _event->ResetLeaderboardAnimationModel();
}

// With -1 no position is forced on the local player. A climb passes a place from 0 instead, to
// show the board as it was before the game or as it is after it.
GameEventLeaderboardView::Board GameEventLeaderboardView::MakeBoard(int forcedLocalPosition) const {
  const auto participants = _event->GetAllParticipantsSorted();
  const bool showsSubHeaders = _event->CustomData().ShowLeaderboardRewardSubheaders;
  if (_event->GlobalLeaderboard())
    return std::make_shared<GlobalLeaderboardData>(false, participants, _event->GetRewards(), showsSubHeaders,
                                                   forcedLocalPosition);
  return std::make_shared<party::PartyEventLeaderboardData>(false, participants, _event->GetRewards(),
                                                            forcedLocalPosition, _event.get(), showsSubHeaders);
}

void GameEventLeaderboardView::ShowBoard(Board board, bool useFloatingSelf) {
  const auto model = std::make_shared<party::PartyLeaderboardViewModel>();
  model->LeaderboardData = std::move(board);
  model->HideShowAllMedalsOnProfilePopup = true;
  model->UseFloatingSelf = useFloatingSelf;
  // The price counts only while the play buttons are active. With a price the board leaves 400
  // below, with buttons alone 303, and without buttons the model's default stands.
  const bool hasPrice = _playButtons->Object().IsActive() && PurchaseEntryManager::GetCoinPrice();
  if (HasButtons()) model->RoomBelow = hasPrice ? 400 : 303;  // the price lies above the other buttons
  _leaderboard->SetModel(model);
}

void GameEventLeaderboardView::ShowLeaderboard() {
  const bool isGlobal = _event->GlobalLeaderboard() != nullptr;
  const Board board = MakeBoard();
  ShowBoard(board, isGlobal);
  // A global board keeps the own row in sight by floating it; here the list has to be moved to
  // that row.
  if (!isGlobal) _leaderboard->JumpToRow(board->GetMergedIndexForLocalUser(), 0.45f);
  _isAtRest = true;
}

// The others play on.
void GameEventLeaderboardView::Refresh() {
  // During a climb or the onboarding a new board would replace the one being shown, so the refresh
  // is dropped.
  if (!_isAtRest) return;
  // A new model under a finger would disturb the scrolling, so the refresh is put off again and
  // again until the input is released.
  if (Input::IsHeld()) return void(CallAfter(0, [this] { Refresh(); }));
  ShowBoard(MakeBoard(), _event->GlobalLeaderboard() != nullptr);
  _headerCell->SetPosition(_event->GetCurrentPositionInEvent() + 1);
}

// Works out both places, builds a board for each, and animates on the first before it switches to
// the second. The places are written back into climb, where Start reads them for tracking.
void GameEventLeaderboardView::ShowLeaderboardWithAnimation(party::LeaderboardAnimationModel& climb) {
  const bool isGlobal = _event->GlobalLeaderboard() != nullptr;
  if (isGlobal) {
    climb.PositionAfterGame = _event->GetCurrentPositionInEvent();
  } else {
    // Both scores are ranked against the same current participants, so the distance climbed comes
    // from the player's own score and not from what the others did meanwhile.
    const auto participants = _event->GetAllParticipants();
    climb.PositionBeforeGame = party::Standings::PlaceOf(participants, climb.ScoreBeforeGame);
    climb.PositionAfterGame = party::Standings::PlaceOf(participants, climb.ScoreAfterGame);
  }
  const Board before = MakeBoard(climb.PositionBeforeGame);
  const Board after = MakeBoard(isGlobal ? -1 : climb.PositionAfterGame);
  climb.MergedPositionBeforeGame = before->GetMergedIndexForLocalUser();
  // The row has to be an index in the merged list, not a place in the ranking. A room event looks
  // it up in the board on screen during the climb; a global one takes the own row of the later
  // board.
  climb.MergedPositionAfterGame =
      isGlobal ? after->GetMergedIndexForLocalUser() : before->GetMergedIndexForEntryIndex(climb.PositionAfterGame);

  // The own row doesn't float here, even on a global board, since the animator moves it.
  ShowBoard(before, false);
  _headerCell->SetPosition(climb.PositionBeforeGame + 1);
  _headerCell->Dim();
  // The lambda holds the later board and a copy of the place, so neither depends on the climb
  // model, which Start resets while the animation may still run.
  _climb->AnimateCell(climb, {this, [this, after, isGlobal, place = climb.PositionAfterGame + 1] {
                                ShowBoard(after, isGlobal);
                                _headerCell->Land(place);
                                _isAtRest = true;
                              }});
}

void GameEventLeaderboardView::OnBackButton(const EventMainBackButton&) {
  auto& service = GameEventService::Instance();
  // The message is broadcast, so it also arrives while another part of the event is showing and
  // must be ignored then.
  if (service.ComponentState() != ComponentState::Leaderboard) return;
  if (_model->BackButtonWillCloseEvent) return service.CloseEvent();
  // Later, or the meta would hear of the same press.
  CallAfter(0, [this] { Navigateback(); });
}

void GameEventLeaderboardView::Navigateback(bool) { GameEventService::Instance().StartMeta(); }

// Yields an empty string as long as no model has set the event.
std::string GameEventLeaderboardView::GetTrackingValue() const {
  return _event ? fmt::format("{} ({})", _event->GetEventId(), _event->GetRoomId()) : "";
}

const Register<GameEventLeaderboardView> registered;

}  // namespace vexmo::events
