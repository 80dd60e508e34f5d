#include "shell/newgame/friends/StartNewGameFriendScroller.h"

#include "duel/invites/ClassicGameHelper.h"
#include "duel/invites/ClassicGameUtilities.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/view/GameViewModel.h"
#include "engine/core/Culture.h"
#include "multiplayer/game/RefreshService.h"
#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"
#include "social/friends/VexmoFriendMethods.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

using account::VexmoUser;
using duel::ClassicRefreshResultExtensions;
using duel::ClassicRoomExtensions;
using social::VexmoFriendMethods;

struct NoUsersFoundCellData : ui::FixedCellData<960> {};

class NoUsersFoundCell : public ui::CellView<NoUsersFoundCellData> {
 public:
  void Init() override {}
};
class NoFriendsFoundCell : public ui::CellView<NoFriendsFoundCellData> {
 public:
  void Init() override {}
};

multiplayer::RefreshResultPtr CurrentRooms() {
  return multiplayer::RefreshService::Instance().GetCurrentRefreshResult();
}

std::vector<multiplayer::RoomPtr> OngoingRooms() {
  auto rooms = ClassicRefreshResultExtensions::GetAllClassicRooms(CurrentRooms());
  std::erase_if(rooms, [](const auto& room) {
    return ClassicRoomExtensions::GetRoomStatus(*room) == duel::RoomStatusEnum::Finished;
  });
  return rooms;
}

const RegisterComponent<StartNewGameFriendScroller> scroller("StartNewGameFriendScroller");
const RegisterComponent<NoUsersFoundCell> noUsers("NoUsersFoundCell");
const RegisterComponent<NoFriendsFoundCell> noFriends("NoFriendsFoundCell");

}  // namespace

void StartNewGameFriendScroller::Start() {
  _clearButton->OnClick.Add({this, &StartNewGameFriendScroller::ClearSearch});
  _searchField->OnValueChanged.Add({this, &StartNewGameFriendScroller::OnSearchTextChanged});
}

void StartNewGameFriendScroller::OnEnable() {
  Scroller().SetScrollingVertically(!platform::ScreenReader::Get().IsEnabled());
}

// ---- the list

void StartNewGameFriendScroller::UpdateUsers(std::vector<VexmoUser> users, bool isSearchResult) {
  const auto model = std::make_shared<FriendScrollerModel>();
  model->Users = std::move(users);
  model->IsSearchResult = isSearchResult;
  Init(model);
  Scroller().SetScrollPosition(0);
  _clearButton->Object().SetActive(isSearchResult);
  if (isSearchResult) DelayedCall::After(0.2, {this, &StartNewGameFriendScroller::FocusResult});
}

void StartNewGameFriendScroller::ClearSearch() {
  _searchField->SetValue("");
  UpdateUsers(VexmoFriendMethods::Instance().CachedFriendList(), false);
}

void StartNewGameFriendScroller::OnSearchTextChanged(std::string text) {
  if (text.empty()) UpdateUsers(VexmoFriendMethods::Instance().CachedFriendList(), false);
}

void StartNewGameFriendScroller::FocusResult() {
  if (auto* first = Object().GetComponentInChildren<platform::ScreenReaderElement>())
    platform::ScreenReader::Get().Focus(*first);
}

void StartNewGameFriendScroller::AddCells() {
  SmallCells cells = CreateCellData(_model->Users);
  const bool hasUsers = !cells.empty();
  if (!hasUsers && _model->IsSearchResult) {
    AddCell<NoUsersFoundCellData>();
    return;
  }
  cells.emplace_back(std::make_shared<SmallCellData>())->IsInvite = true;
  for (const auto& row : SocialRowCell::RowsOf(cells, _socialRowScale)) AddCell(row);
  if (!hasUsers) AddCell<NoFriendsFoundCellData>();
}

SmallCells StartNewGameFriendScroller::CreateCellData(const std::vector<VexmoUser>& users) {
  const auto rooms = OngoingRooms();
  std::vector<std::pair<FriendStatus, const VexmoUser*>> sorted;
  for (const VexmoUser& user : users)
    if (!VexmoFriendMethods::Instance().UserIsBlocked(user))
      sorted.emplace_back(GetFriendStatus(rooms, user.userId), &user);
  std::stable_sort(sorted.begin(), sorted.end(), [](const auto& one, const auto& other) {
    if (one.first != other.first) return one.first < other.first;
    return Culture::Compare(one.second->username.value_or(""), other.second->username.value_or("")) < 0;
  });

  SmallCells cells;
  for (const auto& [status, user] : sorted) cells.push_back(CreateCellData(*user, status));
  return cells;
}

std::shared_ptr<SmallCellData> StartNewGameFriendScroller::CreateCellData(const VexmoUser& user, FriendStatus status) {
  const auto cell = MakeFriendCard(user, status);
  cell->Action = {this, [this, user](SocialCell&) { HandleCellButtonClick(user); }};
  cell->ButtonStyle = status == FriendStatus::ReceivedInvite ? _receivedInvite
                      : status == FriendStatus::CanInvite    ? _canInvite
                                                             : _waiting;
  return cell;
}

// ---- taps

void StartNewGameFriendScroller::HandleCellButtonClick(const VexmoUser& user) {
  if (ui::UISystem::Instance()->GetCurrentView() != _parentView) return;  // a second tap, as the menu leaves
  switch (GetFriendStatus(OngoingRooms(), user.userId)) {
    case FriendStatus::ReceivedInvite:
      return AnswerInvites(user.userId);
    case FriendStatus::CanInvite:
      return SendInvite(user.userId);
    case FriendStatus::SentInvite:
      ui::UISystem::Instance()->GetPopupDisplayer()->NavigateBackAndKeepBlur();
      return ShowAlreadyInvited(user);
    case FriendStatus::CantSendInvite:
    case FriendStatus::Playing:
      return;
  }
}

void StartNewGameFriendScroller::AnswerInvites(int64_t userId) {
  const Action<> closeMenu{this, [] { ui::UISystem::Instance()->GetPopupDisplayer()->NavigateBackAndKeepBlur(); }};
  for (const auto& room : ClassicRefreshResultExtensions::GetAllClassicRoomsWithOpponent(CurrentRooms(), userId)) {
    if (ClassicRoomExtensions::IsLocalUserReceivedInvite(*room))
      duel::ClassicGameHelper::PopupClassicDuelInvite(*room, closeMenu);
  }
}

void StartNewGameFriendScroller::SendInvite(int64_t userId) {
  if (!duel::ActiveGamesLimiter::NewGameAllowed(true)) return;
  duel::ClassicGameUtilities::Invite(userId, duel::ClassicDefaultGameViewModel::StartReasons::InviteSent);
  tracking::Tracking::TrackChallengeUser(_viewName, userId);
  _parentView->Navigateback();
}

}  // namespace vexmo::shell
