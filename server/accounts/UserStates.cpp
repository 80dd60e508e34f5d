/*
 * Keeps JSON documents for players, one for each user, type and namespace, and answers requests to
 * read or write them singly or in batches. The single requests are turned into batch elements for
 * the caller's own id, so both kinds pass through the same Read and Write. Write checks owner,
 * size and form, then compares versions; a stale copy is answered with the stored document instead
 * of an error. The functions at the end touch the table without any check of who asks.
 */
#include "server/accounts/UserStates.h"

#include "server/core/Limits.h"

namespace vexmo::server {

using namespace connector;
using backend::UserStateType;

namespace {

constexpr size_t LargestDocument = 256 * 1024, MostDocuments = 64;
constexpr size_t LargestShownDocument = 32 * 1024;

UserStateType TypeOf(const std::string& name) {
  const auto type = FromName<UserStateType>(name);
  if (!type) throw InvalidRequest("there is no user state of type " + name);
  return *type;
}

// A private document is its owner's alone; a public one can be read by all.
UserStateResponseElement Read(const UserStateRequestElement& asked, Call& call) {
  const UserStateType type = TypeOf(asked.userStateType);
  const bool isPublic = type == UserStateType::PublicClientRead || type == UserStateType::PublicClientReadWrite;
  // The type is compared with the two public ones, so any other type counts as private.
  if (!isPublic && asked.requestedUserId != call.userId)
    throw ServerError(ServerError::WrongUser, asked.userStateType + " is read by its owner only");
  UserStateResponseElement answer;
  answer.requestedUserId = asked.requestedUserId;
  answer.userStateType = asked.userStateType;
  answer.userStateNamespace = UserStateValidator::ValidateNamespace(asked.userStateNamespace);
  answer.userStateData = StateOf(call, asked.requestedUserId, type, asked.userStateNamespace.value_or(""));
  return answer;
}

// Each change of a document has a higher version than the copy that it began with. One without is always new.
bool IsOutdated(const Json& document, const OptionalText& stored) {
  const auto version = [](const Json& json) { return json.is_object() ? json.value("version", Json()) : Json(); };
  const Json ours = version(document), theirs = version(stored ? Json::parse(*stored, nullptr, false) : Json());
  return ours.is_number() && theirs.is_number() && ours <= theirs;
}

UserStateResponseElement Write(const UserStateRequestElement& written, Call& call) {
  const UserStateType type = TypeOf(written.userStateType);
  // PublicClientRead can be read by everybody but is refused here even to its owner; only
  // SetState, called by the server itself, fills it.
  if (written.requestedUserId != call.userId || type == UserStateType::PublicClientRead)
    throw ServerError(ServerError::WrongUser, written.userStateType + " is not for this user to write");
  const std::string data = written.userStateData.value_or("");
  RequireAtMost(data.size(), LargestDocument, "bytes of a user state");
  const Json document = ParseJson(data, written.userStateType, DeepestJson);
  Require(document.is_object(), "a user state is a JSON object");
  UserStateValidator::ValidateNamespace(written.userStateNamespace);
  // An absent namespace and an empty one mean the same row. A null in the key would break this, as
  // SQL takes nulls to be distinct and the old row would not be replaced.
  const std::string nameSpace = written.userStateNamespace.value_or("");
  if (IsOutdated(document, StateOf(call, call.userId, type, nameSpace))) {
    call.Notify(call.userId, "userstate", false);  // so that the device reads, merges and writes again
    // Nothing has been written, so this gives the newer stored document under the same type and
    // namespace.
    return Read(written, call);
  }
  SetState(call, call.userId, type, data, nameSpace);
  // Both limits are measured on the table after the write, as they depend on what it then holds.
  // Replacing one of 64 documents leaves the count at 64 and passes, while a 65th is refused.
  RequireAtMost(ShownStateOf(call, call.userId).value_or("").size(), LargestShownDocument, "bytes that others see");
  RequireAtMost(*call.database.Value<size_t>("select count(*) from user_states where user = ?", call.userId),
                MostDocuments, "user states");
  call.Notify(call.userId, "userstate");
  return Read(written, call);
}

// Elements are handled in the order of the batch, so a second write of a document is compared with
// the version that the first one stored. An exception from one element ends the batch without an
// answer.
template <class Answer>
UserStateBatchResponse ForEach(const std::vector<UserStateRequestElement>& batch, Call& call, Answer answer) {
  UserStateBatchResponse answers;
  answers.batchedResponse.emplace();
  for (const auto& each : UserStateValidator::ValidateBatchSize(batch))
    answers.batchedResponse->push_back(answer(each, call));
  return answers;
}

// These requests name no user, so the element gets the caller's id and the checks of the owner in
// Read and Write hold by themselves.
template <class R>
UserStateRequestElement OwnDocument(const R& request, const Call& call) {
  return {call.userId, request.userStateType, request.userStateNamespace, request.userStateData};
}
UserStateResponse Alone(const UserStateResponseElement& element) {
  UserStateResponse answer;
  answer.userStateData = element.userStateData;
  answer.requestedUserId = element.requestedUserId;
  answer.userStateType = element.userStateType;
  answer.userStateNamespace = element.userStateNamespace;
  return answer;
}

const Area userStates([](Handlers& handlers) {
  handlers.Table(
      "user_states (user integer, type integer, namespace text, data text, time integer, "
      "primary key (user, type, namespace))");
  handlers.Answer<RequestReadUserStateBatched>(
      [](const RequestReadUserStateBatched& request, Call& call) { return ForEach(request.requestBatch, call, Read); });
  handlers.Answer<RequestWriteUserStateBatched>([](const RequestWriteUserStateBatched& request, Call& call) {
    return ForEach(request.requestBatch, call, Write);
  });
  handlers.Answer<RequestReadUserState2>(
      [](const RequestReadUserState2& request, Call& call) { return Alone(Read(OwnDocument(request, call), call)); });
  handlers.Answer<RequestWriteUserState2>(
      [](const RequestWriteUserState2& request, Call& call) { return Alone(Write(OwnDocument(request, call), call)); });
});

}  // namespace

OptionalText StateOf(Call& call, int64_t userId, UserStateType type, const std::string& nameSpace) {
  return call.database.Value<std::string>("select data from user_states where user = ? and type = ? and namespace = ?",
                                          userId, type, nameSpace);
}

// Reads the empty namespace only. A document {"version": 3, "changed": ["a"]} comes out as
// {"version": 3}, while the stored text keeps both.
OptionalText ShownStateOf(Call& call, int64_t userId) {
  return call.database.Value<std::string>(
      "select json_remove(data, '$.changed') from user_states where user = ? and type = ? and namespace = ''", userId,
      UserStateType::PublicClientReadWrite);
}

// Neither compares versions nor notifies the player; Write does both around it.
void SetState(Call& call, int64_t userId, UserStateType type, const std::string& data, const std::string& nameSpace) {
  call.database.Run("insert or replace into user_states values (?, ?, ?, ?, ?)", userId, type, nameSpace, data,
                    call.now);
}

}  // namespace vexmo::server
