#pragma once

#include "backend/PersistedData.h"
#include "backend/userstate/UserStateData.h"
#include "engine/core/Strings.h"

namespace vexmo::backend {

// A document of the player's of which the server keeps a copy.
class IUserStatePersistedData {
 public:
  virtual ~IUserStatePersistedData() = default;

  virtual UserStateType Type() const = 0;
  virtual connector::OptionalText GetNamespace() const = 0;
  virtual std::string GetDataString() = 0;
  // Takes in the server's copy, or that it has none.
  virtual ServerAction UpdateFromServerData(const connector::OptionalText& dataStr) = 0;
  virtual void Clear() = 0;
};

template <class T>
class UserStatePersistedData : public VantorPersistedData<T>, public IUserStatePersistedData {
 public:
  UserStateType Type() const override { return _type; }
  connector::OptionalText GetNamespace() const override {
    return IsBlank(_namespace) ? std::nullopt : connector::OptionalText(_namespace);
  }
  std::string GetDataString() override { return ToText(*this->GetOrCreateNew()); }
  ServerAction UpdateFromServerData(const connector::OptionalText& dataStr) override {
    if (!dataStr || IsBlank(*dataStr)) return UpdateFromServerData(static_cast<const T*>(nullptr));
    const T serverData = FromText<T>(*dataStr, this->Name());
    return UpdateFromServerData(&serverData);
  }
  void Clear() override { this->ClearMemoryAndFile(); }

  static constexpr auto Fields() {
    return ExtendFields<VantorPersistedData<T>>(Field("stateType", &UserStatePersistedData::_type),
                                                Field("namespace", &UserStatePersistedData::_namespace));
  }

 protected:
  // Merges the server's document, or none, into the one here, and says whether that must go to the server.
  virtual ServerAction UpdateFromServerData(const T* serverData) = 0;

 private:
  UserStateType _type = UserStateType::PrivateClientReadWrite;
  std::string _namespace;
};

}  // namespace vexmo::backend
