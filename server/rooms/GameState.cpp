/*
 * Turns a room's stored text into a GameState and back. Read and Text have to agree on the keys
 * and their nesting. The total of invocations is only written; Read takes the history as it finds
 * it.
 */
#include "server/rooms/GameState.h"

#include "engine/core/Numbers.h"

namespace vexmo::server {

GameState GameState::Read(std::string_view text) {
  Json json = ParseJson(text, "a room's state");
  GameState state;
  const Json& metadata = json.at("gameMetadata");
  FromJson(metadata.at("initializationUtcTimeInMilliseconds"), state.since);
  FromJson(metadata.at("serverParameters"), state.serverParameters);
  FromJson(metadata.at("clientParameters"), state.clientParameters);
  // Moved out to spare a copy, which is why `json` is not const.
  state.dictionary = std::move(json.at("dictionaryState"));
  FromJson(json.at("byteState"), state.bytes);
  FromJson(json.at("commandInvocationStack").at("invocations"), state.history);
  FromJson(json.at("participantStates").at("states"), state.players);
  return state;
}

// With the last 5 of 40 commands left in the history, the caller passes 40, and the text still
// tells how many there were.
std::string GameState::Text(size_t totalInvocations) const {
  const Json metadata = {{"initializationUtcTimeInMilliseconds", since},
                         {"serverParameters", ToJson(serverParameters)},
                         {"clientParameters", ToJson(clientParameters)}};
  return fmt::format(
      R"({{"gameMetadata":{},"dictionaryState":{},"byteState":{},)"
      R"("commandInvocationStack":{{"totalInvocations":{},"invocations":{}}},"participantStates":{{"states":{}}}}})",
      JsonText(metadata), JsonText(dictionary), ToText(bytes), totalInvocations, ToText(history), ToText(players));
}

int NumberOf(const Parameters& parameters, const std::string& name, int otherwise) {
  // A missing parameter arrives here as empty text; what does not parse as an integer gives
  // `otherwise`.
  return ParseInteger(TextOf(parameters, name)).value_or(otherwise);
}

std::string TextOf(const Parameters& parameters, const std::string& name) {
  const auto found = parameters.find(name);
  return found == parameters.end() ? "" : found->second;
}

}  // namespace vexmo::server
