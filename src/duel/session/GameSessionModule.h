#pragma once

#include <string>

#include "duel/turn/Payloads.h"
#include "multiplayer/engine/AsyncInvokedCommand.h"
#include "multiplayer/game/RefreshService.h"

namespace vexmo::duel {

// Sends the moves of a duel. Each shows in the room lists at once and again when the server has answered; one that the
// server refuses is announced as EngineCommandError.
class GameSessionModule : public Owner {
 public:
  using Answers = SubmitAnswersPayload;

  explicit GameSessionModule(multiplayer::RefreshService& refreshService) : _refreshService(refreshService) {}

  void AcceptInviteChoosePlay(const std::string& roomId, const SelectCategoryPayload& category, const Answers& answers);
  void ChoosePlayFirst(const std::string& roomId, const SelectCategoryPayload& category, const Answers& answers);
  void PlayChoosePlay(const std::string& roomId, const Answers& first, const SelectCategoryPayload& category,
                      const Answers& second);
  void PlayRound(const std::string& roomId, const Answers& answers);  // the final one
  void Play(const std::string& roomId, const Answers& answers);
  void ChoosePlay(const std::string& roomId, const SelectCategoryPayload& category, const Answers& answers);
  void GiveUp(const std::string& roomId);
  // Only the server knows the new categories. The callback comes with its answer, whichever that is.
  void Reroll(const std::string& roomId, Action<> onDone = {});

 private:
  using RoomResult = multiplayer::CorvelResult<multiplayer::RoomPtr>;

  void SendTurn(const std::string& name, const std::string& breadcrumb, const std::string& roomId,
                multiplayer::CommandBatch commands);
  void Invoke(const std::string& name, const std::string& roomId, multiplayer::CommandBatch commands,
              Action<> onDone = {});
  void OnAccepted(const std::string& name);
  void OnInvokeEngineCommandsDone(const RoomResult& result, const std::string& roomId, const std::string& name);
  void OnJoinRoomDone(const RoomResult& result);

  multiplayer::RefreshService& _refreshService;
};

}  // namespace vexmo::duel
