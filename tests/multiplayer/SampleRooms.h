/*
 * Builds the JSON a server would send about rooms, for tests that have none running. The pieces
 * nest: invocations go into a state, the state goes as text into a room, and rooms go into the
 * answer. Defaults fill in what a test does not care about.
 */
#pragma once

#include "engine/data/Json.h"

// Rooms as the server writes them.
namespace vexmo::multiplayer::samples {

inline Json Invocation(const std::string& command, int64_t time, int64_t userId = 7, const Json& payload = {}) {
  return {{"command", command},
          {"utcTimeInMilliSeconds", time},
          {"dictionaryPayload", payload},
          {"bytePayload", nullptr},
          {"participantUserId", userId}};
}

inline Json State(const std::vector<Json>& invocations = {}, const Json& dictionary = {},
                  const std::vector<Json>& participantStates = {}) {
  return {{"gameMetadata",
           {{"initializationUtcTimeInMilliseconds", 1},
            {"serverParameters", Json::object()},
            {"clientParameters", {{"eventId", "e7"}}}}},
          {"dictionaryState", dictionary},
          {"byteState", nullptr},
          {"commandInvocationStack", {{"totalInvocations", invocations.size()}, {"invocations", invocations}}},
          {"participantStates", {{"states", participantStates}}}};
}

// Everything follows from the id: user 7 becomes player7 with timestamp 70.
inline Json Participant(int64_t userId) {
  return {{"userId", userId}, {"username", "player" + std::to_string(userId)}, {"timestamp", userId * 10}};
}

// The state needs the invocation path that State writes, as it is read here without a check. Its
// invocations must be oldest first: the last one's time becomes the room's latest timestamp, or 0
// if there are none.
inline Json Room(const std::string& id, const Json& state = State(), const std::vector<int64_t>& users = {7}) {
  const std::string text = JsonText(state);
  const Json& history = state["commandInvocationStack"]["invocations"];
  Json participants = Json::array();
  for (const int64_t user : users) participants.push_back(Participant(user));
  return {{"id", id},
          {"cacheKey", id},
          {"roomStatus", "open"},
          {"gameType", "happenings"},
          {"participants", participants},
          {"gameState", {{"json", text}, {"md5Hex", std::to_string(std::hash<std::string>()(text))}}},
          {"latestCommandInvocationTimestamp", history.empty() ? Json(0) : history.back()["utcTimeInMilliSeconds"]}};
}

// Answers for a room whose state need not be sent again; id and cacheKey match those Room writes.
inline Json Unchanged(const std::string& id) { return {{"status", "CACHE_OK"}, {"id", id}, {"cacheKey", id}}; }

inline Json Rooms(const std::vector<Json>& rooms) { return {{"rooms", rooms}}; }

}  // namespace vexmo::multiplayer::samples
