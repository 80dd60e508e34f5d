/*
 * Builds a multiplayer room from plain JSON texts, so that code that reads an IRoom can be tested
 * without playing a game. Each state goes in base64 beside its player's id into one JSON document,
 * which FromJson turns into the game state.
 */
#pragma once

#include "account/VexmoUserData.h"
#include "engine/core/Encoding.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "multiplayer/engine/JsonMultiplayerGameState.h"

namespace vexmo::support {

// A room of a party or an event whose players, numbered from 1, have these states as JSON text.
class HandMadeRoom : public multiplayer::IRoom {
 public:
  explicit HandMadeRoom(const std::vector<std::string>& states, const Json& clientParameters = Json::object()) {
    Id = "room";
    Json written = Json::array();
    for (const std::string& state : states) {
      multiplayer::RoomParticipant& player = Participants.emplace_back();
      // Counted after the player is added, so the first is 1 and not 0.
      player.UserId = std::ssize(Participants);
      written.push_back({{"userId", player.UserId}, {"byteState", ToBase64(state)}});
    }
    _state = multiplayer::JsonMultiplayerGameState::FromJson(JsonText(
        {{"gameMetadata", {{"clientParameters", clientParameters}}}, {"participantStates", {{"states", written}}}}));
  }

  static std::vector<std::string> WithScores(const std::vector<int>& scores) {
    std::vector<std::string> states;
    for (const int score : scores) states.push_back(JsonText({{"Score", score}}));
    return states;
  }

  multiplayer::GameStatePtr GameState() const override { return _state; }

 private:
  multiplayer::GameStatePtr _state;
};

// An id from 1 to the number of states makes the local user one of the room's players.
inline void BecomePlayer(int64_t userId) {
  Assets::Named<account::VexmoPersistedUserData>("UserData").UpdateData([&](account::VexmoUserData& user) {
    user.UserId = userId;
  });
}

}  // namespace vexmo::support
