#pragma once

#include "connector/Request.h"

namespace vexmo::connector {

// Documents that the server keeps for a player, each under a type and perhaps a namespace. They travel as JSON inside a
// text. A request that the server would refuse can't be built: the constructors throw std::invalid_argument.
class UserStateValidator {
 public:
  static constexpr size_t MaxUserStateBatchSize = 8;

  static OptionalText ValidateNamespace(OptionalText nameSpace);
  static std::string ValidateType(std::string type);
  template <class T>
  static std::vector<T> ValidateBatchSize(std::vector<T> batch) {
    CheckBatchSize(batch.size());
    return batch;
  }

 private:
  static void CheckBatchSize(size_t size);
};

struct UserStateRequestElement {
  int64_t requestedUserId = 0;
  std::string userStateType;
  OptionalText userStateNamespace;
  OptionalText userStateData;  // only to write it

  UserStateRequestElement() = default;
  UserStateRequestElement(int64_t requestedUserId, std::string type, OptionalText nameSpace, OptionalText data = {})
      : requestedUserId(requestedUserId),
        userStateType(UserStateValidator::ValidateType(std::move(type))),
        userStateNamespace(UserStateValidator::ValidateNamespace(std::move(nameSpace))),
        userStateData(std::move(data)) {}

  static constexpr auto Fields() {
    using R = UserStateRequestElement;
    return FieldTable(Field("requestedUserId", &R::requestedUserId), Field("userStateType", &R::userStateType),
                      Field("userStateNamespace", &R::userStateNamespace), Field("userStateData", &R::userStateData));
  }
};

struct UserStateResponseElement {
  OptionalText userStateData;  // none when nothing was ever written
  int64_t requestedUserId = 0;
  std::string userStateType;
  OptionalText userStateNamespace;

  template <class T>
  T GetData() const {
    return userStateData ? FromText<T>(*userStateData, userStateType) : T{};
  }

  static constexpr auto Fields() {
    using R = UserStateResponseElement;
    return FieldTable(Field("userStateData", &R::userStateData), Field("requestedUserId", &R::requestedUserId),
                      Field("userStateType", &R::userStateType), Field("userStateNamespace", &R::userStateNamespace));
  }
};

struct UserStateBatchResponse : Response {
  SingleOrArray<UserStateResponseElement> batchedResponse;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("batchedResponse", &UserStateBatchResponse::batchedResponse));
  }
};

struct RequestReadUserStateBatched : Request<UserStateBatchResponse> {
  std::vector<UserStateRequestElement> requestBatch;

  RequestReadUserStateBatched() = default;
  explicit RequestReadUserStateBatched(std::vector<UserStateRequestElement> batch)
      : requestBatch(UserStateValidator::ValidateBatchSize(std::move(batch))) {}

  static constexpr APIAttribute Attribute{.uri = "userstate/readUserStateBatched",
                                          .description = "Reads the user state data from the server, max 8 user states",
                                          .queueId = "userstate",
                                          .allowDuplicate = false};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("requestBatch", &RequestReadUserStateBatched::requestBatch));
  }
};

struct RequestWriteUserStateBatched : Request<UserStateBatchResponse> {
  std::vector<UserStateRequestElement> requestBatch;

  RequestWriteUserStateBatched() = default;
  explicit RequestWriteUserStateBatched(std::vector<UserStateRequestElement> batch)
      : requestBatch(UserStateValidator::ValidateBatchSize(std::move(batch))) {}

  static constexpr APIAttribute Attribute{.uri = "userstate/writeUserStateBatched",
                                          .description = "Writes the user state data to the server, max 8 user states",
                                          .queueId = "userstate"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("requestBatch", &RequestWriteUserStateBatched::requestBatch));
  }
};

struct UserStateResponse : Response {
  OptionalText userStateData;
  int64_t requestedUserId = 0;
  std::string userStateType;
  OptionalText userStateNamespace;

  template <class T>
  T GetUserState() const {
    return userStateData ? FromText<T>(*userStateData, userStateType) : T{};
  }

  static constexpr auto Fields() {
    using R = UserStateResponse;
    return ExtendFields<Response>(
        Field("userStateData", &R::userStateData), Field("requestedUserId", &R::requestedUserId),
        Field("userStateType", &R::userStateType), Field("userStateNamespace", &R::userStateNamespace));
  }
};

struct RequestReadUserState2 : Request<UserStateResponse> {
  OptionalText userStateData;  // always none, but the server expects it
  std::string userStateType;
  OptionalText userStateNamespace;

  RequestReadUserState2() = default;
  RequestReadUserState2(std::string type, OptionalText nameSpace)
      : userStateType(UserStateValidator::ValidateType(std::move(type))),
        userStateNamespace(UserStateValidator::ValidateNamespace(std::move(nameSpace))) {}

  static constexpr APIAttribute Attribute{
      .uri = "userstate/readUserState2",
      .description = "Reads the user state data from the server, user state type required",
      .queueId = "userstate"};
  static constexpr auto Fields() {
    using R = RequestReadUserState2;
    return ExtendFields<Request>(Field("userStateData", &R::userStateData), Field("userStateType", &R::userStateType),
                                 Field("userStateNamespace", &R::userStateNamespace));
  }
};

struct RequestWriteUserState2 : Request<UserStateResponse> {
  OptionalText userStateData;
  std::string userStateType;
  OptionalText userStateNamespace;

  RequestWriteUserState2() = default;
  template <class T>
  RequestWriteUserState2(std::string type, OptionalText nameSpace, const T& document)
      : userStateData(ToText(document)),
        userStateType(UserStateValidator::ValidateType(std::move(type))),
        userStateNamespace(UserStateValidator::ValidateNamespace(std::move(nameSpace))) {}
  template <class T>
  RequestWriteUserState2(std::string type, const T& document)
      : RequestWriteUserState2(std::move(type), std::nullopt, document) {}

  static constexpr APIAttribute Attribute{
      .uri = "userstate/writeUserState2",
      .description = "Writes the user state data from the server, user state type required",
      .queueId = "userstate"};
  static constexpr auto Fields() {
    using R = RequestWriteUserState2;
    return ExtendFields<Request>(Field("userStateData", &R::userStateData), Field("userStateType", &R::userStateType),
                                 Field("userStateNamespace", &R::userStateNamespace));
  }
};

}  // namespace vexmo::connector
