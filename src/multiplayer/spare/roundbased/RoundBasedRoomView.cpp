/*
 * Reads the state of one room and carries out the moves on it. Who joined, resigned or timed out
 * and which rounds were played is not stored here but worked out from the room's command history.
 * A move checks the status, sends its request to the client and wraps the callback in OnAnswer(),
 * which swaps _room for the answered one. Joining and invoking also take over the client's current
 * copy without waiting for the answer.
 */
#include "multiplayer/spare/roundbased/RoundBasedRoomView.h"

#include "multiplayer/rules/GameTypes.h"
#include "multiplayer/rules/RankingUpdatePayload.h"
#include "multiplayer/spare/roundbased/RoundBasedCommands.h"
#include "multiplayer/spare/roundbased/RoundBasedPayloads.h"

namespace vexmo::multiplayer {

namespace {
using Commands = RoundBasedCommands;
using Invocation = CommonCommandInvocation;

// The callers read one field at once and don't keep the reference, because a move can replace the
// room.
const RoundBasedDictionaryState& SharedStateOf(const IRoom& room) {
  return room.RequireGameState().GenericState().GetPayload<RoundBasedDictionaryState>();
}
}  // namespace

RoundBasedRoomView::RoundBasedRoomView(MultiplayerMethods& multiplayerMethods, RoomPtr room)
    : _multiplayerMethods(multiplayerMethods), _room(std::move(room)) {}

DateTime RoundBasedRoomView::GetTimeoutTime() const {
  if (IsFinished()) throw std::logic_error("GetTimeoutTime() was called when room was finished");
  return Utils::ToDateTime(SharedStateOf(*_room).TimeoutAt);
}

DateTime RoundBasedRoomView::GetFinishedTime() const {
  if (!IsFinished()) throw std::logic_error("GetFinishedTime() was not called when room was finished");
  return _room->LastUpdated;
}

int RoundBasedRoomView::GetCurrentRoundIndex() const { return SharedStateOf(*_room).CurrentRoundIndex; }

bool RoundBasedRoomView::IsRecordedGame() const { return _room->GameType == GameType::RecordedRoundBased; }

std::optional<std::string> RoundBasedRoomView::GetClientParameter(const std::string& key) const {
  return _room->RequireGameState().GameMetadata().ClientParameters.Get(key);
}

// Asks neither for a bot room nor for the number of participants, so it can be true where
// GetOpponent() gives nothing or throws.
bool RoundBasedRoomView::HasOpponent() const {
  return std::ranges::any_of(_room->AllParticipants(),
                             [this](const RoomParticipant& each) { return each.UserId != Self(); });
}

std::optional<RoomParticipant> RoundBasedRoomView::GetOpponent() const {
  if (IsClientBotRoom()) return std::nullopt;
  const std::vector<RoomParticipant> all = _room->AllParticipants();
  // Among more than two participants there is no single opponent, so this throws instead of
  // picking one.
  if (all.size() > 2) throw std::logic_error("can't find opponent");
  for (const RoomParticipant& each : all)
    if (each.UserId != Self()) return each;
  return std::nullopt;
}

// A finished game with fewer than two participants counts as declined, unless it is a recorded
// one. While the game runs, the number of own rounds is compared with the index: 1 submitted at
// index 0 means waiting, and once the index is 1 the next round can be played.
RoundStatus RoundBasedRoomView::GetStatus() const {
  if (IsFinished())
    return !IsRecordedGame() && _room->Participants.size() < 2 ? RoundStatus::Declined : RoundStatus::Finished;
  return std::ssize(SubmittedRounds(Self())) > GetCurrentRoundIndex() ? RoundStatus::WaitingForOpponent
                                                                      : RoundStatus::NextRoundPlayable;
}

bool RoundBasedRoomView::HasPlayerJoinedGame(int64_t userId) const { return LastOf(Commands::Join, userId); }

// Without a join the status is None, but a recorded game skips this test. Of several exits the
// last one decides. A resignation is matched by its invoker, a timeout by the user in its payload.
PlayerStatus RoundBasedRoomView::GetPlayerStatus(int64_t userId) const {
  if (!IsRecordedGame() && !HasPlayerJoinedGame(userId)) return PlayerStatus::None;
  const Invocation* exit = History().GetLastInvocationByPredicateOrNull([userId](const Invocation& each) {
    if (each.Command == Commands::Resign) return each.InvokerUserId == userId;
    return each.Command == Commands::TimeoutPlayer &&
           each.GenericPayload.GetPayload<TimeoutRoundPlayerDictionaryPayload>().UserId == userId;
  });
  if (!exit) return PlayerStatus::Active;
  return exit->Command == Commands::Resign ? PlayerStatus::Resigned : PlayerStatus::TimedOut;
}

PlayerStatus RoundBasedRoomView::GetOpponentPlayerStatus() const {
  const auto opponent = GetOpponent();
  return opponent ? GetPlayerStatus(opponent->UserId) : PlayerStatus::None;
}

// An invitee who hasn't joined has the status None and doesn't prevent a true result; one active
// or resigned player does.
bool RoundBasedRoomView::AllPlayersTimedOut() const {
  return std::ranges::all_of(_room->AllParticipants(), [this](const RoomParticipant& each) {
    const PlayerStatus status = GetPlayerStatus(each.UserId);
    return status == PlayerStatus::TimedOut || status == PlayerStatus::None;
  });
}

RoundBasedRoomView::EndState RoundBasedRoomView::GetPlayerEndState(int64_t userId) const {
  const Invocation* set = LastOf(Commands::PlayerEndState, userId);
  return set ? BytePayloadUtil::FromJson<EndState>(set->Payload) : EndState();
}

// Goes to the client directly and not through Invoke(), so RequireRunning() isn't asked and _room
// stays as it is.
void RoundBasedRoomView::SetMyEndState(const EndState& state) const {
  _multiplayerMethods->InvokeEngineCommands({Id(), {{Commands::SetPlayerEndState(state)}}});
}

// Only the last update in the history counts. Owner ids are text there, so the number is turned
// into text for the comparison.
RoundBasedRoomView::Rankings RoundBasedRoomView::GetUpdatedRankings(int64_t userId) const {
  const Invocation* written = History().GetLastInvocationOrNull({Commands::RankingUpdates});
  Rankings updates = written ? written->GenericPayload.GetPayload<RankingUpdatePayload>().UpdatedRankings : Rankings();
  std::erase_if(updates, [id = std::to_string(userId)](const auto& each) {
    return each.ownerType != "user" || each.ownerId != id;
  });
  return updates;
}

RoundBasedRoomView::Rankings RoundBasedRoomView::GetOpponentUpdatedRankings() const {
  const auto opponent = GetOpponent();
  return opponent ? GetUpdatedRankings(opponent->UserId) : Rankings();
}

// Views of different classes are unequal even over the same room.
bool RoundBasedRoomView::Equals(const RoundBasedRoomView& other) const {
  return typeid(*this) == typeid(other) && RoomUtils::IsDeepEqual(*_room, *other._room);
}

// GetStatus() compares the number of these entries with the round index, so leaving any out would
// change the status.
std::vector<ByteArrayPayload> RoundBasedRoomView::SubmittedRounds(int64_t userId) const {
  std::vector<ByteArrayPayload> rounds;
  for (const Invocation& each : History().GetAllAvailableInvocations())
    if (each.Command == Commands::SubmitRound && each.InvokerUserId == userId) rounds.push_back(each.Payload);
  return rounds;
}

ByteArrayPayload RoundBasedRoomView::StateOf(int64_t userId) const {
  const auto* state = _room->RequireGameState().ParticipantStates().GetParticipantState(userId);
  return state ? state->State : ByteArrayPayload();
}

const Invocation* RoundBasedRoomView::LastOf(std::string_view command, int64_t invoker) const {
  return History().GetLastInvocationByPredicateOrNull(
      [=](const Invocation& each) { return each.Command == command && each.InvokerUserId == invoker; });
}

void RoundBasedRoomView::RequireRunning() const {
  if (GetStatus() == RoundStatus::Finished) throw std::logic_error("room is finished, can't call this method");
}

void RoundBasedRoomView::Join(CommandBatch commands, RoomCallback callback) {
  RequireRunning();
  _multiplayerMethods->JoinRoom({Id(), std::move(commands)}, OnAnswer(std::move(callback)));
  // The client's copy among the received invitations is taken over without waiting for the answer.
  // If the room isn't listed there, _room stays as it is.
  const RefreshResultPtr current = _multiplayerMethods->CurrentRefreshResult();
  const auto invite =
      std::ranges::find(current->ReceivedInvites, Id(), [](const ReceivedInvite& each) { return each.Room->Id; });
  if (invite != current->ReceivedInvites.end()) _room = invite->Room;
}

void RoundBasedRoomView::Invoke(CommandBatch commands, RoomCallback callback) {
  RequireRunning();
  _multiplayerMethods->InvokeEngineCommands({Id(), std::move(commands)}, OnAnswer(std::move(callback)));
  // Shows the predicted effect of the commands before the answer; if the client has no such room,
  // the old one is kept.
  if (RoomPtr predicted = _multiplayerMethods->CurrentRefreshResult()->GetRoom(Id())) _room = std::move(predicted);
}

void RoundBasedRoomView::Decline(RoomCallback callback) {
  RequireRunning();
  const auto wasDeclined = [this](int64_t inviter) {
    return History().GetLastInvocationByPredicateOrNull([=, this](const Invocation& each) {
      return each.Command == Commands::Decline && each.InvokerUserId == Self() &&
             each.GenericPayload.GetPayload<DeclineGameDictionaryPayload>().Inviter == inviter;
    });
  };
  // Picks the last invitation that names this player and whose inviter hasn't been declined yet:
  // invited by 7 and then by 9, with 9 already declined, the player now declines 7.
  const Invocation* invitation = History().GetLastInvocationByPredicateOrNull([&](const Invocation& each) {
    return each.Command == Commands::Invite &&
           std::ranges::count(each.GenericPayload.GetPayload<InviteToGameDictionaryPayload>().Invitees, Self()) > 0 &&
           !wasDeclined(each.InvokerUserId);
  });
  // Nothing left to decline counts as success, and the callback runs before this method returns.
  if (!invitation) return callback(CorvelResult<RoomPtr>::CreateWithResult(_room));
  const int64_t inviter = invitation->InvokerUserId;
  _multiplayerMethods->DeclineInviteToRoom({Id(), inviter, {{Commands::CreateDeclineCommand(inviter)}}},
                                           OnAnswer(std::move(callback)));
}

void RoundBasedRoomView::Leave(RoomCallback callback) {
  if (!IsFinished()) throw std::logic_error("can not leave room if the room is not finished");
  _multiplayerMethods->LeaveRoom({Id()}, OnAnswer(std::move(callback)));
}

// Holding the object keeps it alive until the answer. The room is set before the callback runs, so
// the callback already sees the new one; after an error the old one stays.
MultiplayerMethods::RoomCallback RoundBasedRoomView::OnAnswer(RoomCallback callback) {
  return [self = shared_from_this(), callback](const CorvelResult<RoomPtr>& answer) {
    if (!answer.HasError()) self->_room = answer.Result();
    callback(answer);
  };
}

}  // namespace vexmo::multiplayer
