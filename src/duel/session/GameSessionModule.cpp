/*
 * Packs each kind of move into one batch of engine commands for a room and follows it to the
 * server's answer. Turns go through SendTurn, which leaves a breadcrumb, calls Invoke and
 * broadcasts the rooms at once; Reroll calls Invoke directly. Both end in
 * OnInvokeEngineCommandsDone, which either confirms the move or announces the error and forces a
 * refresh. Accepting an invitation takes a path of its own, because it joins the room.
 */
#include "duel/session/GameSessionModule.h"

#include "duel/turn/Commands.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "services/bus/Broadcaster.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::duel {

using namespace multiplayer;
using services::Broadcaster;
using tracking::CrashReportModule;

namespace {

AsyncInvokedCommand Select(const SelectCategoryPayload& category) {
  return SelectCategoryCommand::Create(category.CategoryId, category.RoundIndex);
}

AsyncInvokedCommand Submit(const SubmitAnswersPayload& answers) {
  return SubmitAnswersCommand::Create(answers.RoundIndex, answers.Answers);
}

}  // namespace

void GameSessionModule::AcceptInviteChoosePlay(const std::string& roomId, const SelectCategoryPayload& category,
                                               const Answers& answers) {
  CrashReportModule::Log("AcceptInviteChoosePlay=started");
  // Joining, the choice and the answers travel in one request, with the join at the front, since
  // this player is still only invited.
  MultiplayerMethods::Instance()->JoinRoom({roomId, {JoinGameCommand::Create(), Select(category), Submit(answers)}},
                                           {this, &GameSessionModule::OnJoinRoomDone});
  _refreshService.BroadcastRefreshResult();
}

void GameSessionModule::OnJoinRoomDone(const RoomResult& result) {
  if (!result.HasError()) return OnAccepted("AcceptInviteChoosePlay");
  _refreshService.BroadcastRefreshResult();
  CrashReportModule::Log("AcceptInviteChoosePlay=failed " + result.Error());
  // Unlike the other moves, a failed join is announced as RefreshRoomsFailed and not as
  // EngineCommandError.
  Broadcaster::Publish(RefreshRoomsFailed{});
  _refreshService.Refresh(true);
}

void GameSessionModule::ChoosePlayFirst(const std::string& roomId, const SelectCategoryPayload& category,
                                        const Answers& answers) {
  SendTurn("ChoosePlayFirst", fmt::format("ChoosePlayFirst({},{})", roomId, answers.RoundIndex), roomId,
           {Select(category), Submit(answers)});
}

void GameSessionModule::PlayChoosePlay(const std::string& roomId, const Answers& first,
                                       const SelectCategoryPayload& category, const Answers& second) {
  // The order of the batch is the order of play: finish the open round, choose the category of the
  // next, then answer it. With rounds 1 and 2 in room r, the breadcrumb reads
  // PlayChoosePlay(r,1,2)=started.
  SendTurn("PlayChoosePlay", fmt::format("PlayChoosePlay({},{},{})", roomId, first.RoundIndex, second.RoundIndex),
           roomId, {Submit(first), Select(category), Submit(second)});
}

void GameSessionModule::PlayRound(const std::string& roomId, const Answers& answers) {
  SendTurn("PlaySingleRound", fmt::format("PlaySingleRound({},{})", roomId, answers.RoundIndex), roomId,
           {Submit(answers)});
}

// Sends the same batch as PlayRound; only the logged names differ. For round 2 in room r the log
// has PlaySingleRound(r,2)=started and, on success, Play=completed.
void GameSessionModule::Play(const std::string& roomId, const Answers& answers) {
  SendTurn("Play", fmt::format("PlaySingleRound({},{})", roomId, answers.RoundIndex), roomId, {Submit(answers)});
}

void GameSessionModule::ChoosePlay(const std::string& roomId, const SelectCategoryPayload& category,
                                   const Answers& answers) {
  SendTurn("ChoosePlay", fmt::format("ChoosePlay({},{})", roomId, answers.RoundIndex), roomId,
           {Select(category), Submit(answers)});
}

void GameSessionModule::GiveUp(const std::string& roomId) {
  SendTurn("GiveUp", "GiveUp", roomId, {ResignCommand::Create()});
}

void GameSessionModule::Reroll(const std::string& roomId, Action<> onDone) {
  // Goes past SendTurn, so no started breadcrumb and no early broadcast precede the answer.
  Invoke("Reroll", roomId, {ReRollQuestionsCommand::Create()}, std::move(onDone));
}

void GameSessionModule::SendTurn(const std::string& name, const std::string& breadcrumb, const std::string& roomId,
                                 CommandBatch commands) {
  CrashReportModule::Log(breadcrumb + "=started");
  Invoke(name, roomId, std::move(commands));
  // Comes after Invoke, so that the lists are built with the move already handed over.
  _refreshService.BroadcastRefreshResult();
}

void GameSessionModule::Invoke(const std::string& name, const std::string& roomId, CommandBatch commands,
                               Action<> onDone) {
  // Captures copies, as the strings passed in by reference may be gone when the answer comes.
  const auto onAnswer = [this, name, roomId, onDone](const CorvelResult<RoomPtr>& result) {
    // Runs first, so the callback finds the outcome logged and broadcast. It isn't chained to the
    // refresh that a failure starts.
    OnInvokeEngineCommandsDone(result, roomId, name);
    onDone();
  };
  MultiplayerMethods::Instance()->InvokeEngineCommands({roomId, std::move(commands)}, {this, onAnswer});
}

void GameSessionModule::OnAccepted(const std::string& name) {
  _refreshService.BroadcastRefreshResult();
  CrashReportModule::Log(name + "=completed");
}

void GameSessionModule::OnInvokeEngineCommandsDone(const RoomResult& result, const std::string& roomId,
                                                   const std::string& name) {
  if (!result.HasError()) return OnAccepted(name);
  const std::string error = result.Error();
  _refreshService.BroadcastRefreshResult();
  Log::Error("Engine Command call failed! command: {} in room {}: {}", name, roomId, error);
  CrashReportModule::Log(name + "=failed " + error);
  Broadcaster::Publish(EngineCommandError{.RoomId = roomId, .Message = error});
  _refreshService.Refresh(true);  // the rooms here aren't those of the server
}

}  // namespace vexmo::duel
