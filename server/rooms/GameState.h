#pragma once

#include <map>

#include "connector/records/Multiplayer.h"

namespace vexmo::server {

using Parameters = std::map<std::string, std::string>;

// A command, on its way into a room's history or in it.
struct Invocation {
  static constexpr int64_t ByServer = -1;

  std::string command;
  Json payload = nullptr;
  connector::OptionalText bytes = std::nullopt;  // in base64
  int64_t userId = ByServer;
  int64_t time = 0;

  template <class T>
  T Payload() const {
    T record;
    FromJson(payload, record);
    return record;
  }

  static constexpr auto Fields() {
    using I = Invocation;
    return FieldTable(Field("command", &I::command), Field("utcTimeInMilliSeconds", &I::time),
                      Field("dictionaryPayload", &I::payload), Field("bytePayload", &I::bytes),
                      Field("participantUserId", &I::userId));
  }
};

struct PlayerState {
  int64_t userId = 0;
  Json dictionary = nullptr;
  connector::OptionalText bytes = std::nullopt;  // in base64

  static constexpr auto Fields() {
    return FieldTable(Field("userId", &PlayerState::userId), Field("dictionaryState", &PlayerState::dictionary),
                      Field("byteState", &PlayerState::bytes));
  }
};

// The game in a room. It is stored as the very text that a client without a copy is sent.
struct GameState {
  int64_t since = 0;
  Parameters serverParameters, clientParameters;
  Json dictionary = nullptr;
  connector::OptionalText bytes;  // in base64
  std::vector<Invocation> history;
  std::vector<PlayerState> players;

  static GameState Read(std::string_view text);
  std::string Text() const { return Text(history.size()); }
  std::string Text(size_t totalInvocations) const;  // of a state whose history has lost its beginning
};

int NumberOf(const Parameters& parameters, const std::string& name, int otherwise);
std::string TextOf(const Parameters& parameters, const std::string& name);  // empty when it is missing

}  // namespace vexmo::server
