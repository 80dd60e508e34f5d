#pragma once

#include "backend/VantorMethods.h"
#include "backend/userstate/UserStatePersistedData.h"

namespace vexmo::backend {

// Keeps the player's documents the same here and on the server. At a login it reads them all, lets each document merge
// the server's copy, and writes back those that want it.
class UserStateMethods : public VantorMethods {
 public:
  using Responses = std::vector<UserStateResponseData>;
  using Documents = std::vector<IUserStatePersistedData*>;

  // All of these carry 1 to 8 documents, else they throw std::invalid_argument. What they bring is merged only in the
  // first, which is broken when no document had to be written.
  Promise<Responses> RequestReadAllPlayerUserStatesBatched();
  Promise<Responses> RequestReadUserStatesBatched(const std::vector<UserStateRequestData>& requests);
  virtual Promise<Responses> RequestWritePlayerUserStatesBatched(const Documents& documents);
  Promise<Responses> RequestWriteAllPlayerUserStatesBatched();
  Promise<Responses> RequestWriteUserStatesBatched(int64_t userId, const Documents& documents);
  void ClearLocalData();  // of all documents, in memory and on the device

  int64_t GetPlayerUserId() const { return UserMethods().GetUserId(); }
  bool IsPlayer(int64_t userId) const { return userId == GetPlayerUserId(); }

  IUserStatePersistedData* GetPersistedData(UserStateType type, const connector::OptionalText& nameSpace) const;
  // The one of exactly this class.
  template <class T>
  T* GetPersistedData() const {
    for (IUserStatePersistedData* document : _documents)
      if (typeid(*document) == typeid(T)) return static_cast<T*>(document);
    Utils::LogError(Tag, "PersistedData T not found!");
    return nullptr;
  }

  void Init(const VantorMethodsParams& params) override;
  void OnLogin(const LoginResult& result) override;
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() { return FieldTable(Field("persistedDatas", &UserStateMethods::_persistedDatas)); }

 protected:
  static constexpr std::string_view Tag = "UserState";

  // The documents that have to be written back.
  Documents UpdateLocalData(const Responses& responses);

 private:
  std::vector<Ref<PersistedDataAsset>> _persistedDatas;
  Documents _documents;
};

}  // namespace vexmo::backend
