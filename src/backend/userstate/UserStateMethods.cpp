/*
 * Keeps the player's stored documents in step with the server's copies. Init collects the
 * documents, and a login reads them in one batch, lets each document that has an answer take in
 * the server's data, and writes back those that ask for it. Reads and writes share the same shape:
 * requests become batch elements, and ParseServerResponse turns the answer into responses. A
 * document is identified by its type and namespace.
 */
#include "backend/userstate/UserStateMethods.h"

namespace vexmo::backend {

using namespace connector;

namespace {

// A blank namespace counts as none: "a" with "b" gives "a with namespace: b", with " " just "a".
std::string Describe(std::string_view type, const OptionalText& nameSpace) {
  return nameSpace && !IsBlank(*nameSpace) ? fmt::format("{} with namespace: {}", type, *nameSpace) : std::string(type);
}

// The value of the enum is the index, so the names must stay in the order of UserStateType. A type
// added there without a name here makes at() throw.
std::string_view ShortName(UserStateType type) {
  constexpr std::array names{"PrivateClientReadWrite", "PrivateClientOnlyReadWrite", "PublicClientRead",
                             "PublicClientReadWrite"};
  return names.at(size_t(type));
}

UserStateMethods::Responses ParseServerResponse(const UserStateBatchResponse& answer) {
  UserStateMethods::Responses responses;
  for (const UserStateResponseElement& element : answer.batchedResponse.Items()) {
    const auto type = FromName<UserStateType>(element.userStateType);
    // One unknown type fails the whole answer, so no caller gets just a part of it.
    if (!type) throw std::out_of_range("type unsupported!");
    responses.push_back({{element.requestedUserId, *type, element.userStateNamespace}, element.userStateData});
  }
  return responses;
}

}  // namespace

// Clearing first keeps a second Init from listing documents twice. The list holds plain pointers
// that it doesn't own, so the stored objects must live as long as it is used. Those that aren't
// user state documents are left out by the cast.
void UserStateMethods::Init(const VantorMethodsParams& params) {
  VantorMethods::Init(params);
  _documents.clear();
  for (const auto& data : _persistedDatas)
    if (auto* document = dynamic_cast<IUserStatePersistedData*>(data.Get())) _documents.push_back(document);
}

void UserStateMethods::OnLogin(const LoginResult&) {
  if (_documents.empty()) return Utils::LogWarning(Tag, "No user state reads requested on login");
  // Nobody waits for this read, so the handler takes the result and ignores it. Errors have been
  // logged further down.
  RequestReadAllPlayerUserStatesBatched().OnSettled([](const std::exception_ptr&) {});
}

// Without clearing, the documents stay as they are. Nothing is written to the server here.
void UserStateMethods::OnLogout(bool clearPersistence) {
  if (clearPersistence) ClearLocalData();
}

// Empties the documents but keeps the list of them, so the next login reads them again.
void UserStateMethods::ClearLocalData() {
  for (IUserStatePersistedData* document : _documents) document->Clear();
}

// Reads, merges, then writes, in that order, so that the server's data is taken in before anything
// is overwritten there. If one of three documents wants to be written, only that one is sent. The
// promise brings the answer to the write, not to the read.
Promise<UserStateMethods::Responses> UserStateMethods::RequestReadAllPlayerUserStatesBatched() {
  std::vector<UserStateRequestData> requests;
  for (const IUserStatePersistedData* document : _documents)
    requests.push_back({GetPlayerUserId(), document->Type(), document->GetNamespace()});
  return RequestReadUserStatesBatched(requests).Then(this, [this](const Responses& responses) {
    return RequestWritePlayerUserStatesBatched(UpdateLocalData(responses));
  });
}

Promise<UserStateMethods::Responses> UserStateMethods::RequestReadUserStatesBatched(
    const std::vector<UserStateRequestData>& requests) {
  std::vector<UserStateRequestElement> batch;
  for (const auto& [userId, type, nameSpace] : requests) {
    Utils::Log(Tag, "Will read type: " + Describe(NameOf(type), nameSpace));
    batch.emplace_back(userId, std::string(NameOf(type)), nameSpace);
  }
  // The handler comes after the parsing, so it logs a type that can't be parsed as well as a
  // failed request.
  return Send(RequestReadUserStateBatched(std::move(batch))).Then(ParseServerResponse).Catch([](const auto& error) {
    Utils::LogError(Tag, error.what());
  });
}

// Writes without reading first and without asking whether something has changed.
Promise<UserStateMethods::Responses> UserStateMethods::RequestWriteAllPlayerUserStatesBatched() {
  return RequestWritePlayerUserStatesBatched(_documents);
}

Promise<UserStateMethods::Responses> UserStateMethods::RequestWritePlayerUserStatesBatched(const Documents& documents) {
  return RequestWriteUserStatesBatched(GetPlayerUserId(), documents);
}

Promise<UserStateMethods::Responses> UserStateMethods::RequestWriteUserStatesBatched(int64_t userId,
                                                                                     const Documents& documents) {
  std::vector<UserStateRequestElement> batch;
  for (IUserStatePersistedData* document : documents) {
    const std::string type(NameOf(document->Type()));
    // This type can be read but not written by the client. It is skipped with an error in the log
    // and the others still go out, so there may be fewer elements than documents.
    if (document->Type() == UserStateType::PublicClientRead) {
      Utils::LogError(Tag, "Cannot write type: " + type);
      continue;
    }
    Utils::Log(Tag, "Will write type: " + Describe(type, document->GetNamespace()));
    // The text is taken now, so later changes to the document aren't part of this batch.
    batch.emplace_back(userId, type, document->GetNamespace(), document->GetDataString());
  }
  return Send(RequestWriteUserStateBatched(std::move(batch))).Then(ParseServerResponse).Catch([](const auto& error) {
    Utils::LogError(Tag, error.what());
  });
}

// Returns the documents whose local state should go to the server, ready to be passed to the
// write.
UserStateMethods::Documents UserStateMethods::UpdateLocalData(const Responses& responses) {
  Documents changed;
  for (const UserStateResponseData& response : responses) {
    // Reads can be about other users too, and their data must not end up in the player's
    // documents.
    if (!IsPlayer(response.RequestedUserId)) continue;
    const std::string what = Describe(ShortName(response.Type), response.Namespace);
    Utils::Log(Tag, "Attempting to update local data for type: " + what);
    IUserStatePersistedData* document = GetPersistedData(response.Type, response.Namespace);
    if (!document) {
      Utils::LogError(Tag, "Didn't find local data for type: " + what);
      continue;
    }
    // Only a note in the log. The document is still told, and can answer that its local state
    // should be written.
    if (response.DataStr.value_or("").empty()) Utils::Log(Tag, "No server data set for type: " + what);
    const bool isChanged = document->UpdateFromServerData(response.DataStr) == ServerAction::WriteLocalState;
    Utils::Log(
        Tag, (isChanged ? "Updates made to local data for type: " : "No updates made to local data for type: ") + what);
    if (isChanged) changed.push_back(document);
  }
  return changed;
}

IUserStatePersistedData* UserStateMethods::GetPersistedData(UserStateType type, const OptionalText& nameSpace) const {
  // Only the wanted namespace is normalized. A document therefore has to report none, not a blank
  // text, to be found without a namespace.
  const OptionalText wanted = nameSpace && IsBlank(*nameSpace) ? std::nullopt : nameSpace;
  for (IUserStatePersistedData* document : _documents)
    if (document->Type() == type && document->GetNamespace() == wanted) return document;
  // The caller has to check for null: it means that no document has this type and namespace.
  return nullptr;
}

const Register<UserStateMethods> registered;

}  // namespace vexmo::backend
