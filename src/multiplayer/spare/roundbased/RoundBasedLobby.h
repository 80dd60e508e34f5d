#pragma once

#include "connector/ObservableHandler.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "multiplayer/spare/roundbased/RoundBasedPayloads.h"

namespace vexmo::multiplayer {

// What the backend of a round-based game does, whatever its records: it keeps the rooms fresh and starts games.
class RoundBasedLobby : public Owner {
 public:
  using ClientParameters = std::map<std::string, std::string>;

  Event<> OnRefresh;  // after every answer, also a failure

  // Refreshes at once, at every push, and after so many seconds without either.
  RoundBasedLobby(MultiplayerMethods& multiplayerMethods, connector::ClientPushHandler& clientPushHandler,
                  std::optional<float> autoRefreshInSec = {});

  void Refresh() { _refreshObservableHandler.Notify(); }
  void PauseAutomaticRefresh() { _refreshObservableHandler.Pause(); }
  void UnpauseAutomaticRefresh() { _refreshObservableHandler.Unpause(); }
  void Update() { _refreshObservableHandler.Update(); }  // once a frame

 protected:
  using RoomCallback = MultiplayerMethods::RoomCallback;

  std::vector<RoomPtr> SentInvites() const;
  std::vector<RoomPtr> ReceivedInvites() const;
  std::vector<RoomPtr> CurrentRooms() const;
  RoomPtr FindRoom(const std::string& id) const;

  void Create(const RoomTemplateName& roomTemplate, CommonEngineCommandRequest join,
              const std::vector<Invitee>& invitees, const ClientParameters& parameters, RoomCallback callback);
  void FindRecording(const std::vector<RoomTemplateName>& roomTemplates, const std::string& nameSpace,
                     const RecordingQualityPayload& quality, const MatchmakerTemplateName& matchmaker,
                     ClientParameters parameters, RoomCallback callback);
  void FindOpponent(const MatchmakerTemplateName& matchmaker, const std::string& poolId,
                    CommonEngineCommandRequest join, ClientParameters parameters, RoomCallback callback);

  MultiplayerMethods& _multiplayerMethods;

 private:
  connector::ObservableHandler _refreshObservableHandler;
};

}  // namespace vexmo::multiplayer
