#include "shell/socialtab/SocialViewScroller.h"

#include "duel/invites/ClassicGameHelper.h"
#include "duel/invites/ClassicGameUtilities.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/view/GameViewModel.h"
#include "multiplayer/game/Messages.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "shell/GameBalanceConfig.h"
#include "shell/home/OpenDuel.h"
#include "social/dormant/Messages.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Tracking.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::shell {
namespace {

using account::VexmoUser;
using multiplayer::RefreshService;
using multiplayer::RoomPtr;
using services::Broadcaster;
using services::Localisation;
using Duel = duel::ClassicRoomExtensions;
using Duels = duel::ClassicRefreshResultExtensions;
using Status = duel::ClassicGameStatusEnum;

const RegisterComponent<SocialViewScroller> registered("SocialViewScroller");

multiplayer::RefreshResultPtr CurrentRooms() { return RefreshService::Instance().GetCurrentRefreshResult(); }

RoomPtr FirstRoomWith(int64_t userId, Status status) {
  for (const RoomPtr& room : Duels::GetAllClassicRoomsWithOpponent(CurrentRooms(), userId))
    if (Duel::GetGameStatus(*room) == status) return room;
  return nullptr;
}

bool IsInvitePending(FriendStatus status) {
  return status == FriendStatus::SentInvite || status == FriendStatus::CantSendInvite;
}

void ContinueDuelWith(int64_t userId) {
  const RoomPtr room = Duels::GetAnyPlayableClassicRoomWithUser(CurrentRooms(), userId);
  if (room && !room->Id.empty() && Duel::GetGameStatus(*room) == Status::OnGoing) return ContinueDuel(room->Id);
  tracking::CrashReportModule::LogException(
      std::runtime_error(fmt::format("Showing non playable room as playable for opponent: {}", userId)));
}

}  // namespace

void SocialViewScroller::Awake() {
  ScrollerBase::Awake();
  Broadcaster::Subscribe<social::InvitedChurnedUserMessage>().Do(
      {this, [this](const social::InvitedChurnedUserMessage& sent) { ForceSetUsersAsInvited.push_back(sent.userID); }});
  Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do(
      {this, [this](const multiplayer::RefreshRoomsCompleted&) { ForceSetUsersAsInvited.clear(); }});
  Follow<multiplayer::RefreshRoomsCompleted>();
}

void SocialViewScroller::AddCells() {
  if (_model->IsSearchResult || !_model->Users.empty()) {
    AddSubHeader(_model->IsSearchResult ? Localisation::Text("GENERAL_SEARCH") : Localisation::Text("GENERAL_FRIENDS"),
                 ui::Colors::PeriwinkleColor);
    for (const auto& row : SocialRowCell::RowsOf(CreateCellData(_model->Users))) AddCell(row);
    AddSpaceCell(50);
  } else {
    AddCell<NoFriendsFoundCellData>();
  }
  AddSpaceCell(26);
}

FriendStatus SocialViewScroller::GetFriendStatus(const Rooms& rooms, int64_t userId) const {
  if (std::ranges::count(ForceSetUsersAsInvited, userId) > 0) return FriendStatus::SentInvite;
  const FriendStatus status = shell::GetFriendStatus(rooms, userId);
  if (status == FriendStatus::ReceivedInvite) return status;
  const auto* framework = duel::MultiplayerFrameworkProvider::Instance().GetService();
  if (framework && framework->InviteModule.InviteIsPending(userId)) return FriendStatus::SentInvite;
  return status == FriendStatus::CantSendInvite ? FriendStatus::Playing : status;
}

SmallCells SocialViewScroller::CreateCellData(const std::vector<VexmoUser>& users) {
  const Rooms rooms = Duels::GetAllClassicRooms(CurrentRooms());
  std::multimap<std::tuple<FriendStatus, bool, std::string>, const VexmoUser*> sorted;
  for (const VexmoUser& user : users) {
    const FriendStatus status = GetFriendStatus(rooms, user.userId);
    const bool comesFirst = IsInvitePending(status) || user.reactivationCandidate;
    sorted.emplace(std::tuple(status, !comesFirst, LowerCase(user.username.value_or(""))), &user);
  }
  SmallCells cells;
  for (const auto& [order, user] : sorted) cells.push_back(CreateCellData(*user, std::get<FriendStatus>(order)));
  return cells;
}

std::shared_ptr<SmallCellData> SocialViewScroller::CreateCellData(const VexmoUser& user, FriendStatus status) {
  const auto card = MakeFriendCard(user, status);
  card->Action = {this, [this, user](SocialCell& cell) { HandleCellButtonClick(user, cell); }};
  card->ParentViewName = ViewName;
  card->ReactivationCandidate =
      user.reactivationCandidate && !IsInvitePending(status) && GameBalanceConfig::Get().ChurnedFriendPopupEnabled;
  if (status == FriendStatus::Playing)
    DescribeDuel(*card);
  else if (IsInvitePending(status))
    card->ButtonStyle = _waiting;
  else
    card->ButtonStyle = status == FriendStatus::ReceivedInvite ? _receivedInvite : _canInvite;
  return card;
}

void SocialViewScroller::DescribeDuel(SmallCellData& card) const {
  const RoomPtr room = FirstRoomWith(card.OpponentUser.userId, Status::OnGoing);
  const bool mayPlay = !room || Duel::IsLocalUserTurn(*room);
  card.ButtonText = mayPlay ? Localisation::Text("GAME_PLAY_BUTTON") : Localisation::Text("games_their_move");
  card.ButtonStyle = mayPlay ? _playing : _theirTurn;
  card.InfoText = "0 - 0";
  if (!room) return;
  // What they scored in the round that the player still has to play stays a secret.
  const bool hasSecret = mayPlay && Duel::IsRoundStarted(*room, Duel::GetCurrentRoundIndex(*room));
  const int secret = hasSecret ? Duel::GetScoreForLastRound(*room, card.OpponentUser.userId) : 0;
  card.InfoText = fmt::format("{} - {}", Duel::GetLocalPlayerScore(*room), Duel::GetOpponentScore(*room) - secret);
}

void SocialViewScroller::HandleCellButtonClick(const VexmoUser& user, SocialCell& cell) {
  switch (GetFriendStatus(Duels::GetAllClassicRooms(CurrentRooms()), user.userId)) {
    case FriendStatus::ReceivedInvite:
      if (const RoomPtr room = FirstRoomWith(user.userId, Status::Invite))
        duel::ClassicGameHelper::PopupClassicDuelInvite(*room);
      return;
    case FriendStatus::CanInvite:
      SendInvite(user, cell);
      RefreshService::Instance().Refresh(true).Catch([](const std::exception& error) { Log::Warning(error.what()); });
      return;
    case FriendStatus::SentInvite:
      return ShowAlreadyInvited(user);
    case FriendStatus::CantSendInvite:
      return;
    case FriendStatus::Playing:
      return ContinueDuelWith(user.userId);
  }
}

void SocialViewScroller::SendInvite(const VexmoUser& user, SocialCell& cell) {
  using Reasons = duel::ClassicDefaultGameViewModel::StartReasons;
  if (!duel::ActiveGamesLimiter::NewGameAllowed(true)) return;
  cell.SetButtonAsInviteSent();
  const char* reason = user.reactivationCandidate ? Reasons::InviteDormantFriendSocialView : Reasons::InviteSent;
  duel::ClassicGameUtilities::Invite(user.userId, reason, false).Catch(this, [this](const std::exception&) {
    Init(GetModel());  // or the invitation would look sent
  });
  tracking::Tracking::TrackChallengeUser(ViewName, user.userId);
}

}  // namespace vexmo::shell
