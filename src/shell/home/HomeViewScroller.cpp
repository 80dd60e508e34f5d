/*
 * Builds the home page's list, decides what a tap on a duel does, and scrolls a wanted duel into
 * view. Init sorts the current result into _classicGames, and AddCells lays out the head and then
 * one group of rows for each section that has games. The screen reader shapes both steps: with it
 * on, equal games keep their rows, and parts of the head are left out. A duel asked for before its
 * row exists waits in _awaitedDuel and is tried again whenever the content is updated.
 */
#include "shell/home/HomeViewScroller.h"

#include "backend/HubModules.h"
#include "duel/invites/ClassicGameHelper.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/lists/RoomService.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "economy/levels/ProgressionManager.h"
#include "engine/objects/Scenes.h"
#include "platform/ScreenReader.h"
#include "questions/cells/CellInteractableSubHeader.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/texts/Localisation.h"
#include "shell/home/OpenDuel.h"
#include "shell/home/duels/HomeViewGameCellRow.h"
#include "shell/home/rows/NewGameRow.h"
#include "shell/popups/SentInvitePopup.h"
#include "shell/push/PermissionsMethods.h"
#include "tracking/CrashReportModule.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::shell {

namespace {

using duel::ClassicRoomExtensions;
using services::Localisation;

constexpr int RowsWithoutWayUp = 3;
constexpr float NoticeHeight = 100;  // that the reader is on, above the navigation bar
constexpr Colour HeaderColour = ui::Colors::CornfloweryBlueColor;

bool IsReaderOn() { return platform::ScreenReader::Get().IsEnabled(); }

}  // namespace

void HomeViewScroller::Start() {
  platform::ScreenReader::Get().ModeChanged.Add({this, &HomeViewScroller::OnAccessibilityChanged});
  // A duel passed to ShowDuel may not have a row yet, so each update of the content gives it
  // another try.
  OnContentUpdated.Add({this, &HomeViewScroller::ShowAwaitedDuel});
}

// ---- building

void HomeViewScroller::Init(const std::shared_ptr<HomeViewModel>& model) {
  ClassicGames games = _sorter.Sort(model->CurrentResult, {this, &HomeViewScroller::OnCellTapped});
  const bool hasLevel = economy::ProgressionManager::Instance().IsEnabled();
  // The exchange stands first so that _hasLevel is brought up to date even when the games differ.
  // A change of it counts as other rows, because the level has a cell of its own in the head.
  const bool hasSameRows = std::exchange(_hasLevel, hasLevel) == hasLevel && games.IsSameAs(_classicGames);
  // New rows would cost the reader its place.
  if (IsReaderOn() && games.Any() && hasSameRows) {
    _model = model;
    if (hasLevel) economy::ProgressionManager::Instance().ConvertStarCurrency();
    TryAddLoader();
    if (auto* header = Object().GetComponentInChildren<CellViewClassicHeader2>()) header->ActivateButton(true);
    return Log::Warning("Ignoring Init as classic games are equal");
  }
  _classicGames = std::move(games);
  // _classicGames has to be set before this, since AddCells reads the groups from there and not
  // from the model.
  BaseScroller::Init(model);
}

void HomeViewScroller::AddCells() {
  AddHead();
  using enum duel::ClassicCellType;
  int rows = AddGameGroup(Localisation::Text("games_your_move"), _classicGames.MyTurn, LocalUserTurn);
  rows += AddGameGroup(Localisation::Text("games_received_invites"), _classicGames.ReceivedInvites, Invite);
  rows += AddGameGroup(Localisation::Text("games_their_move"), _classicGames.TheirTurn, OpponentUserTurn);
  // Sent invites go in as the opponent's turn. As Invite they could be collapsed too, and would
  // share the switch of the received ones.
  rows += AddGameGroup(Localisation::Text("games_sent_invites"), _classicGames.SentInvites, OpponentUserTurn);
  rows += AddGameGroup(Localisation::Text("GAMES_FINISHED_GAMES"), _classicGames.Completed, Completed);
  if (rows == 0 && GetModel()->IsValid()) AddCell<HomeViewNoGamesCellData>();
  AddCell<ui::CellEndFillerData>(1.f);
  // Rows are counted over all groups, without their headers: three rows get no way back to the
  // top, four do.
  if (rows > RowsWithoutWayUp) AddCell<HomeViewBottomCellData>().GoToTop = {this, &HomeViewScroller::ScrollToTop};
  if (IsReaderOn()) AddSpaceCell(NoticeHeight);
}

void HomeViewScroller::AddHead() {
  // BringIntoSight measures by index, from cell 1 to cell 2. The top cell and the avatar must
  // therefore stay the first two, with the level's cell right behind them.
  AddCell<HomeViewTopCellData>();
  AddCell<HomeViewAvatarCellData>();
  if (economy::ProgressionManager::Instance().IsEnabled()) AddCell<HomeViewProgressionCellData>();
  if (!IsReaderOn()) {
    AddCell<HomeViewEventsData>();
    constexpr float dividerHeight = 100;
    // The divider is added only where the first duels still fit below it. With a _heightToDuels of
    // 1100, the list must show at least 1200.
    if (Scroller().VisibleSize() >= _heightToDuels + dividerHeight) AddCell<ui::DividerCellData>(dividerHeight);
    AddSubHeader(Localisation::Text("general_classic_duel"), HeaderColour);
  }
  AddCell<HomeViewHeaderCellData2>();
}

int HomeViewScroller::AddGameGroup(const std::string& title, const GameList& games, duel::ClassicCellType kind) {
  // An empty group adds no header either, and its 0 lets AddCells find out that there are no duels
  // at all.
  if (games.empty()) return 0;
  // Only received invites that need more than one row can be collapsed. With the reader on they
  // are all listed.
  const bool isCollapsible =
      kind == duel::ClassicCellType::Invite && games.size() > GameRowCell::Length && !IsReaderOn();
  if (kind == duel::ClassicCellType::Completed)
    AddButtonHeader(title, Localisation::Text("GENERAL_CLEAR"), {this, &HomeViewScroller::DismissCompletedGames}, true);
  else if (isCollapsible)
    AddButtonHeader(
        title, _collapseInvites ? Localisation::Text("GENERAL_SHOW_MORE") : Localisation::Text("GENERAL_SHOW_LESS"),
        {this, &HomeViewScroller::ToggleCollapseInvites}, false);
  else
    AddSubHeader(title, HeaderColour);

  // Collapsed means exactly one full row. If Length were 3, seven invites would give rows of 3, 3
  // and 1 and a result of 3; collapsed, they would give one row and a result of 1.
  const size_t shown = isCollapsible && _collapseInvites ? GameRowCell::Length : games.size();
  int rows = 0;
  for (size_t first = 0; first < shown; first += GameRowCell::Length, ++rows) {
    auto& row = AddCell<GameRowCell>();
    row.CellType = kind;
    // The last row may be partly filled. Its other places get no game, which is why BringIntoSight
    // tests each one before it reads the RoomID.
    std::copy_n(&games[first], std::min(GameRowCell::Length, shown - first), row.Games.begin());
  }
  return rows;
}

void HomeViewScroller::AddButtonHeader(const std::string& title, std::string buttonText, Action<> onClick,
                                       bool showIcon) {
  auto& header = AddCell<questions::InteractableSubHeaderCellData>();
  header.HeaderText = title;
  header.Color = HeaderColour;
  header.ButtonText = std::move(buttonText);
  header.OnButtonClick = std::move(onClick);
  header.ShowIcon = showIcon;
}

void HomeViewScroller::TryAddLoader() {
  BaseScroller::TryAddLoader();
  // There may be no loader to colour, even after the base class has had its turn.
  if (ui::ScrollLoader* loader = LoaderController()) loader->SetColor(_loadDotColor);
}

// ---- taps

void HomeViewScroller::OnCellTapped(const std::string& roomId) {
  // The room is looked up in the current result by its id, as the tapped row may be older than
  // that result and its room may be gone.
  const multiplayer::RoomPtr room = duel::ClassicRefreshResultExtensions::TryGetClassicRoom(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult(), roomId, false);
  if (!room) return tracking::CrashReportModule::Log("Room ID " + roomId + " is missing.");
  // Both kinds of invite are sorted out first, so ContinueDuel is reached only by rooms that are
  // neither.
  if (ClassicRoomExtensions::IsLocalUserSentInvite(*room)) return ShowSentInvite(*room);
  if (ClassicRoomExtensions::IsLocalUserReceivedInvite(*room))
    return duel::ClassicGameHelper::PopupClassicDuelInvite(*room);
  ContinueDuel(roomId);
}

void HomeViewScroller::ShowSentInvite(const multiplayer::IRoom& room) {
  const std::string name = ClassicRoomExtensions::GetOpponentName(room);
  const auto model = std::make_shared<SentInvitePopupViewModel>();
  model->RoomId = room.Id;
  model->TitleText = Localisation::Text("games_invite_pending");
  model->BodyText = FillIn(Localisation::Text("games_invite_pending_body"), {EscapeMarkup(name)});
  // The id and the name are captured by value, because the popup is answered later, when the room
  // passed in may no longer exist. Decline withdraws the invite; any other result leads to the
  // question about push messages.
  model->Callback = {this, [roomId = room.Id, name](PopupResult result) {
                       if (result != PopupResult::Decline)
                         PermissionsMethods::Instance()->TryAskForPushPermission(PushPermissionContext::ClassicDuel,
                                                                                 0.5, {}, name);
                       else if (auto* framework = duel::MultiplayerFrameworkProvider::Instance().GetService())
                         framework->InviteModule.RemoveSentInvite(roomId);
                     }};
  ui::UISystem::Instance()->ShowPopup<SentInvitePopup>(model, false);
}

void HomeViewScroller::ToggleCollapseInvites() {
  _collapseInvites = !_collapseInvites;
  // Init sorts and builds anew with the switched flag. Its shortcut for equal games doesn't get in
  // the way, since the button for this is made only while the reader is off.
  Init(GetModel());
}

void HomeViewScroller::DismissCompletedGames() {
  duel::RoomService::Instance().DismissCompleted();
  // Completed special quizzes are kept apart from the rooms and are dismissed too, if their module
  // is there.
  if (auto* quizzes = backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>()) quizzes->DismissCompleted();
}

// ---- what has to be seen

void HomeViewScroller::BringDuelsIntoSight() {
  // Forgetting the awaited duel keeps a later update from gliding away from the place set here.
  // The empty id below stands for the first row of duels.
  _awaitedDuel.clear();
  BringIntoSight("", 0);
}

void HomeViewScroller::ShowDuel(const std::string& roomId) {
  // A newer request replaces one that still waits.
  _awaitedDuel = roomId;
  ShowAwaitedDuel();
}

void HomeViewScroller::ShowAwaitedDuel() {
  // The id is kept only while the list has no such duel. BringIntoSight also returns true when it
  // chooses not to move, and the request then counts as done.
  if (!_awaitedDuel.empty() && BringIntoSight(_awaitedDuel, 0.6)) _awaitedDuel.clear();
}

// One duel, or the first ones: on most screens the head of the list leaves no room for them. It gives way up to the
// level's bar, whose gift may wait too. False when the list has no such duel.
bool HomeViewScroller::BringIntoSight(const std::string& roomId, double seconds) {
  constexpr float marginOfBar = 26;
  ListView& list = Scroller();
  if (list.IsScrolling() || IsReaderOn()) return true;  // the player's own way goes first
  const auto& rows = CellDataList();
  const auto row = std::ranges::find_if(rows, [&](const ui::CellDataRef& each) {
    const auto* duels = dynamic_cast<const GameRowCell*>(each.get());
    return duels && (roomId.empty() || std::ranges::any_of(duels->Games, [&](const auto& duel) {
                       return duel && duel->RoomID == roomId;
                     }));
  });
  if (row == rows.end()) return false;
  // The smallest scroll position that shows enough of the row at the lower edge. A row at 1500
  // with a _duelHeight of 200 in a list that shows 1200 gives 500; from there on nothing has to
  // move.
  const float least = list.PositionOf(int(row - rows.begin())) + _duelHeight - list.VisibleSize();
  if (least <= list.ScrollPosition()) return true;
  const float barAtTop = list.PositionOf(2) - list.PositionOf(1) + list.Padding().top;  // below the page's header
  // A glide goes as far as the duel needs, but at least to barAtTop. The jump stops at most 26
  // beyond it, even if the duel stays partly hidden: with barAtTop at 300, a least of 500 glides
  // to 500 but jumps to 326.
  if (seconds > 0)
    list.GlideTo(std::max(least, barAtTop), seconds, Ease::InOutCubic);
  else
    list.SetScrollPosition(std::clamp(least, barAtTop, barAtTop + marginOfBar));
  return true;
}

void HomeViewScroller::ScrollBy(float distance) {
  ui::ScrollerExtensions::ScrollForwardPosition(Scroller(), distance, 0.75, 0);
}

// ---- the screen reader

// Every screen is built for the reader or not, so switching it on starts the game over.
void HomeViewScroller::OnAccessibilityChanged(bool isEnabled) {
  if (isEnabled) Scenes::Load("LogoutScene");
  if (isEnabled || !Object().IsActiveInHierarchy()) return;
  // With the reader off, AddHead and AddGameGroup choose other cells, so the rows have to be made
  // again.
  Rebuild();
  Scroller().SetScrollingVertically(true);
}

const Register<HomeViewScroller> registered;

}  // namespace vexmo::shell
