/*
 * Tells from the client's latest refresh result which round-based rooms there are, and sends the
 * requests that open new ones. The reads copy room pointers out of that result and keep nothing
 * here, so two calls around a refresh can differ. The requests put commands and parameters
 * together and leave the sending to the client; the matchmaking ones reduce the answer to one room
 * or an error before the callback runs.
 */
#include "multiplayer/spare/roundbased/RoundBasedLobby.h"

#include "multiplayer/rules/GameTypes.h"
#include "multiplayer/spare/roundbased/RoundBasedCommands.h"
#include "multiplayer/spare/roundbased/RoundBasedRoomView.h"

namespace vexmo::multiplayer {

namespace {

using RoomResult = CorvelResult<RoomPtr>;

constexpr const char* NoRoom = "didn't get a recorded room from server, this should never happen!";

bool IsRoundBased(const IRoom& room) {
  return room.GameType == GameType::RoundBased || room.GameType == GameType::RecordedRoundBased;
}

template <class Invite>
std::vector<RoomPtr> RoomsOf(const std::vector<Invite>& invites) {
  std::vector<RoomPtr> rooms;
  for (const Invite& invite : invites)
    if (IsRoundBased(*invite.Room)) rooms.push_back(invite.Room);
  return rooms;
}

// The first room with this id, or null.
RoomPtr WithId(const std::vector<RoomPtr>& rooms, const std::string& id) {
  const auto found = std::ranges::find(rooms, id, &IRoom::Id);
  return found == rooms.end() ? nullptr : *found;
}

ParameterList ToList(const RoundBasedLobby::ClientParameters& parameters) {
  ParameterList list;
  for (const auto& [key, value] : parameters) list.push_back({key, value});
  return list;
}

}  // namespace

RoundBasedLobby::RoundBasedLobby(MultiplayerMethods& multiplayerMethods,
                                 connector::ClientPushHandler& clientPushHandler, std::optional<float> autoRefreshInSec)
    : _multiplayerMethods(multiplayerMethods),
      _refreshObservableHandler(clientPushHandler, connector::ObservablePath({"multiplayer"}), autoRefreshInSec) {
  _refreshObservableHandler.NotfiyListeners.Add(
      {this, [this](const connector::ObservablePath&) {
         _multiplayerMethods.Refresh({this, [this](const CorvelResult<RefreshResultPtr>&) { OnRefresh(); }});
       }});
  // This comes last, since the first notification has to find the listener above.
  Refresh();
}

std::vector<RoomPtr> RoundBasedLobby::SentInvites() const {
  return RoomsOf(_multiplayerMethods.CurrentRefreshResult()->SentInvites);
}

std::vector<RoomPtr> RoundBasedLobby::ReceivedInvites() const {
  return RoomsOf(_multiplayerMethods.CurrentRefreshResult()->ReceivedInvites);
}

// Sent invitations come first and are taken as they are. The rooms after them are checked for an
// id already in the list, so that a room in both places appears once, and for the Declined status,
// which leaves out games that ended with a single participant.
std::vector<RoomPtr> RoundBasedLobby::CurrentRooms() const {
  std::vector<RoomPtr> rooms = SentInvites();
  const RefreshResultPtr current = _multiplayerMethods.CurrentRefreshResult();
  for (const RoomPtr& room : current->Rooms)
    if (IsRoundBased(*room) && !WithId(rooms, room->Id) &&
        RoundBasedRoomView(_multiplayerMethods, room).GetStatus() != RoundStatus::Declined)
      rooms.push_back(room);
  return rooms;
}

// Received invitations are searched separately because CurrentRooms() doesn't add them. A declined
// room is found only while it is still listed as an invitation; otherwise the result is null.
RoomPtr RoundBasedLobby::FindRoom(const std::string& id) const {
  if (RoomPtr room = WithId(SentInvites(), id)) return room;
  if (RoomPtr room = WithId(ReceivedInvites(), id)) return room;
  return WithId(CurrentRooms(), id);
}

// The join goes before the invitation, each in a group of its own. The invitees are given twice:
// unchanged in the request, and as bare user ids in the invite command, from which the engine
// later learns whom a round has to wait for.
void RoundBasedLobby::Create(const RoomTemplateName& roomTemplate, CommonEngineCommandRequest join,
                             const std::vector<Invitee>& invitees, const ClientParameters& parameters,
                             RoomCallback callback) {
  std::vector<int64_t> ids;
  for (const Invitee& invitee : invitees)
    ids.push_back(std::visit([](const auto& each) { return each.UserId; }, invitee));
  _multiplayerMethods.CreateRoom(
      {.RoomTemplateName = roomTemplate,
       .Invitees = invitees,
       .GameInitParameter = CreateRoomGameInitParameter{ToList(parameters)},
       .InvokedCommands = {{std::move(join)}, {RoundBasedCommands::CreateInviteCommand(ids)}}},
      std::move(callback));
}

// The parameters are a copy, so three entries can be written into it; they replace whatever the
// caller put under the same keys. Templates "a" and "b" become "a,b".
void RoundBasedLobby::FindRecording(const std::vector<RoomTemplateName>& roomTemplates, const std::string& nameSpace,
                                    const RecordingQualityPayload& quality, const MatchmakerTemplateName& matchmaker,
                                    ClientParameters parameters, RoomCallback callback) {
  std::vector<std::string> names;
  for (const RoomTemplateName& each : roomTemplates) names.push_back(each.Identifier);
  parameters["namespace"] = nameSpace;
  parameters["roomTemplateNames"] = fmt::format("{}", fmt::join(names, ","));
  parameters["quality"] = ToText(quality);
  _multiplayerMethods.StartMatchmaking(
      {matchmaker, {{ToList(parameters)}}}, [callback](const CorvelResult<MatchmakingResult>& answer) {
        // The callback gets this fixed text and not the error of the answer.
        if (answer.HasError()) return callback(RoomResult::CreateWithError("request for recording failed"));
        const auto& rooms = answer.Result().UpdatedRooms;
        callback(rooms.empty() ? RoomResult::CreateWithError(NoRoom) : RoomResult::CreateWithResult(rooms.front()));
      });
}

void RoundBasedLobby::FindOpponent(const MatchmakerTemplateName& matchmaker, const std::string& poolId,
                                   CommonEngineCommandRequest join, ClientParameters parameters,
                                   RoomCallback callback) {
  parameters["poolId"] = poolId;
  const CommandBatch commands{{std::move(join)}};
  _multiplayerMethods.StartMatchmaking(
      {matchmaker, {{ToList(parameters), commands}}}, [callback](const CorvelResult<MatchmakingResult>& answer) {
        if (answer.HasError()) return callback(RoomResult::CreateWithError("request for matchmaking failed"));
        // The answer can hold several updated rooms, so the matched one is looked up by its id; if
        // it is missing, the callback gets an error.
        const RoomPtr room = WithId(answer.Result().UpdatedRooms, answer.Result().RoomId);
        callback(room ? RoomResult::CreateWithResult(room) : RoomResult::CreateWithError(NoRoom));
      });
}

}  // namespace vexmo::multiplayer
