/*
 * Keeps up to four user state documents in step with the server, on top of data assets that hold
 * the local copies. At login the document of each present asset is requested, merged with the
 * local one by the subclass, stored and, unless its type is read-only, written back. ForEachState
 * is the one place that pairs a type with its asset and its merge; reading, writing by type and
 * logout all go through it. The smaller specializations reach the four-pair one by repeating their
 * types.
 */
#pragma once

#include "backend/PersistedData.h"
#include "backend/VantorMethods.h"
#include "backend/userstate/UserStateData.h"

// Before there were batches: each type has one document, a request of its own, and is merged by the module.
namespace vexmo::backend::typed {

// The subclass's say before a stored document is written: on Abort nothing is sent and the caller
// gets a rejected promise.
enum class BeforeRequestWriteUserStateResult { Continue, Abort };

// Of each type the data asset and the document that it holds: four such pairs, or two, or one.
template <class... DataAndDocument>
class UserStateMethods;

template <class PrivateData, class Private, class PrivateOnlyData, class PrivateOnly, class PublicReadData,
          class PublicRead, class PublicData, class Public>
class UserStateMethods<PrivateData, Private, PrivateOnlyData, PrivateOnly, PublicReadData, PublicRead, PublicData,
                       Public> : public VantorMethods {
 public:
  // Raised for each answer to a read before the merge, so a handler still finds the old local
  // document in the asset.
  Event<UserStateType, const connector::UserStateResponse&> UserStateResponseReceived;
  // Raised after a successful write, also for a document that was passed in directly.
  Event<> HasWrittenData;

  // None for a type that the game doesn't use.
  PrivateData* PrivateClientReadWriteTypeData() const { return _private.Get(); }
  PrivateOnlyData* PrivateClientOnlyReadWriteTypeData() const { return _privateOnly.Get(); }
  PublicReadData* PublicClientReadTypeData() const { return _publicRead.Get(); }
  PublicData* PublicClientReadWriteTypeData() const { return _public.Get(); }

  // The documents that have an asset are merged; those that may be written go back where that is wanted.
  void RequestReadUserStates(bool writeBackToServer) {
    // Here data is the member Ref itself, so the later callback may hold it by reference while
    // this object lives. The type and the merge are copied, since the visit is over when the
    // answer comes.
    ForEachState([&](UserStateType type, auto& data, auto merge) {
      if (!data) return;
      Send(connector::RequestReadUserState2(std::string(NameOf(type)), std::nullopt))
          .Then(this,
                [=, this, &data](const connector::UserStateResponse& answer) {
                  UserStateResponseReceived(type, answer);
                  // With nothing stored yet, the merge still gets a local document, a new one.
                  const auto local = data->GetOrCreateNew();
                  using Document = std::decay_t<decltype(*local)>;
                  data->Set((this->*merge)(*local, answer.GetUserState<Document>()));
                  // Comes after Set, because the write reads the document from the asset and so
                  // sends the merged one. PublicClientRead is left out, as a write of it would be
                  // rejected.
                  if (writeBackToServer && type != UserStateType::PublicClientRead) RequestWriteUserState(type);
                })
          .Catch(LogFailure)
          .OnSettled([](const std::exception_ptr&) {});
    });
  }

  // Rejects without sending in three cases: the read-only type, an Abort from the subclass, and a
  // type without an asset. The subclass is asked before the asset is looked up, so it can be
  // called for a type that the game doesn't use.
  Promise<connector::UserStateResponse> RequestWriteUserState(UserStateType type) {
    using Answer = Promise<connector::UserStateResponse>;
    if (type == UserStateType::PublicClientRead)
      return Answer::Rejected(std::invalid_argument("UserStateType not supported for writing!"));
    if (BeforeRequestWriteUserState(type) == BeforeRequestWriteUserStateResult::Abort)
      return Answer::Rejected(std::runtime_error("Operation aborted."));
    // The visitor returns nothing, so the promise is carried out through this optional. It stays
    // empty when the matching type has no asset.
    std::optional<Answer> answer;
    ForEachState([&](UserStateType each, auto& data, auto) {
      if (each == type && data) answer = Write(type, *data->GetOrCreateNew());
    });
    return answer ? *answer : Answer::Rejected(std::invalid_argument("there is no document of this type"));
  }
  // To the server alone: what is stored here stays as it is.
  template <class Document>
    requires std::same_as<Document, Private> || std::same_as<Document, Public>
  void RequestWriteUserState(UserStateType type, const Document& document) {
    // Goes straight to Write, so BeforeRequestWriteUserState isn't asked and a failure is only
    // logged. The caller must pass the type that belongs to the document, as nothing here compares
    // them.
    Write(type, document);
  }

  void OnLogin(const LoginResult&) override { RequestReadUserStates(true); }
  void OnLogout(bool clearPersistence) override {
    // Without clearPersistence the documents stay, and the next login merges them with the
    // server's.
    ForEachState([&](UserStateType, auto& data, auto) {
      if (clearPersistence && data) data->ClearMemoryAndFile();
    });
  }

  static constexpr auto Fields() {
    using M = UserStateMethods;
    return FieldTable(Optional("privateClientReadWriteTypeData", &M::_private),
                      Optional("privateClientOnlyReadWriteTypeData", &M::_privateOnly),
                      Optional("publicClientReadTypeData", &M::_publicRead),
                      Optional("publicClientReadWriteTypeData", &M::_public));
  }

 protected:
  virtual BeforeRequestWriteUserStateResult BeforeRequestWriteUserState(UserStateType) {
    return BeforeRequestWriteUserStateResult::Continue;
  }
  // In all four merges the local document comes first and the server's second, and the result
  // replaces the stored document as a whole.
  virtual Private MergePrivateClientReadWriteData(const Private& local, const Private& server) = 0;
  virtual PrivateOnly MergePrivateClientOnlyReadWriteData(const PrivateOnly& local, const PrivateOnly& server) = 0;
  virtual PublicRead MergePublicClientReadData(const PublicRead& local, const PublicRead& server) = 0;
  virtual Public MergePublicClientReadWriteData(const Public& local, const Public& server) = 0;

 private:
  static void LogFailure(const std::exception& error) { Log::Error("{}", error.what()); }

  template <class Document>
  Promise<connector::UserStateResponse> Write(UserStateType type, const Document& document) {
    const auto answer = Send(connector::RequestWriteUserState2(std::string(NameOf(type)), document))
                            .Then(this, [this](const connector::UserStateResponse&) { HasWrittenData(); })
                            .Catch(LogFailure);
    answer.OnSettled([](const std::exception_ptr&) {});
    return answer;
  }

  // The visitor has to be generic, as the assets and the merge pointers differ in type from one
  // call to the next.
  template <class Visit>
  void ForEachState(Visit visit) {
    using M = UserStateMethods;
    visit(UserStateType::PrivateClientReadWrite, _private, &M::MergePrivateClientReadWriteData);
    visit(UserStateType::PrivateClientOnlyReadWrite, _privateOnly, &M::MergePrivateClientOnlyReadWriteData);
    visit(UserStateType::PublicClientRead, _publicRead, &M::MergePublicClientReadData);
    visit(UserStateType::PublicClientReadWrite, _public, &M::MergePublicClientReadWriteData);
  }

  Ref<PrivateData> _private;
  Ref<PrivateOnlyData> _privateOnly;
  Ref<PublicReadData> _publicRead;
  Ref<PublicData> _public;
};

// For a game that uses only the two types which it may both read and write.
template <class PrivateData, class Private, class PublicData, class Public>
class UserStateMethods<PrivateData, Private, PublicData, Public>
    : public UserStateMethods<PrivateData, Private, PrivateData, Private, PublicData, Public, PublicData, Public> {
 protected:
  // A read skips a type without an asset, so this isn't reached as long as the game leaves the
  // client-only asset unset. The same goes for the read-only one below.
  Private MergePrivateClientOnlyReadWriteData(const Private&, const Private&) override {
    throw std::logic_error("merging the client-only document is not implemented");
  }
  Public MergePublicClientReadData(const Public&, const Public&) override {
    throw std::logic_error("merging the read-only document is not implemented");
  }
};

// One pair serves all four types. The merges stay pure virtual here, so the subclass must supply
// each of them.
template <class Data, class Document>
class UserStateMethods<Data, Document>
    : public UserStateMethods<Data, Document, Data, Document, Data, Document, Data, Document> {};

}  // namespace vexmo::backend::typed
