/*
 * Turns the text of a game state into a shared state object and back. Reading parses the text,
 * lifts the large dictionary part out, fills the other members through the field table and then
 * checks the participants; writing goes through the same table. The metadata passes through a
 * private struct whose fields carry the JSON names.
 */
#include "multiplayer/engine/JsonMultiplayerGameState.h"

#include <fmt/format.h>

#include <set>

namespace vexmo::multiplayer {

namespace {

struct JsonGameMetadata {
  std::optional<int64_t> time;
  std::map<std::string, std::string> serverParameters, clientParameters;

  static constexpr auto Fields() {
    using M = JsonGameMetadata;
    return FieldTable(Field("initializationUtcTimeInMilliseconds", &M::time),
                      Field("serverParameters", &M::serverParameters), Field("clientParameters", &M::clientParameters));
  }
};

// The insert reports false for an id that is already in the set, so states for the users 5, 7 and
// 5 throw at the third. A search by user stops at the first match and would never reach a second
// entry.
void CheckUsersDiffer(const ParticipantStates& states) {
  std::set<int64_t> users;
  for (const auto& state : states.GetAllParticipantState())
    if (!users.insert(state.UserId).second) throw JsonError(fmt::format("user {} has two states", state.UserId));
}

}  // namespace

void ReadJson(const Json& json, CommonGameMetadata& metadata) {
  // Cleared first, so that a null leaves empty metadata and not what the target held before.
  metadata = {};
  if (json.is_null()) return;
  JsonGameMetadata read;
  FromJson(json, read);
  metadata = {read.time, {std::move(read.serverParameters)}, {std::move(read.clientParameters)}};
}

void WriteJson(Json& json, const CommonGameMetadata& metadata) {
  json = ToJson(JsonGameMetadata{metadata.InitializationUtcTimeInMilliseconds,
                                 metadata.ServerParameters.GetDictionary(), metadata.ClientParameters.GetDictionary()});
}

GameStatePtr JsonMultiplayerGameState::FromJson(std::string_view text) {
  Json json = ParseJson(text, "game state");
  if (!json.is_object()) fields::Refuse(json, "a game state");
  // Needs the check above, since operator[] works by key on an object alone. It adds a null for a
  // missing key, which the test below then skips.
  Json questions = std::move(json["dictionaryState"]);  // most of a duel's text: moved, where the table would copy
  auto state = std::make_shared<JsonMultiplayerGameState>();
  vexmo::FromJson(json, *state);
  if (!questions.is_null()) state->_genericState = DictionaryGenericPayload(std::move(questions));
  CheckUsersDiffer(state->_participantStates);
  return state;
}

std::string JsonMultiplayerGameState::ToJson() const { return ToText(*this); }

}  // namespace vexmo::multiplayer
