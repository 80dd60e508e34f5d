#pragma once

#include "connector/records/Users.h"

namespace vexmo::connector {

struct RequestUpdateUser : UserRequest<SessionUser> {
  static constexpr APIAttribute Attribute{
      .uri = "user/updateUser", .description = "Updates the user", .persisted = true};
};

// Only the members to change, by their names, and "userId".
struct RequestUpdateUserDict : Request<SessionUser> {
  Json user = Json::object();

  static constexpr APIAttribute Attribute{
      .uri = "user/updateUser", .description = "Updates the user using a dictionary", .persisted = true};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("user", &RequestUpdateUserDict::user)); }
};

struct RequestUpdateUsername : UserRequest<SessionUser> {
  static constexpr APIAttribute Attribute{
      .uri = "user/updateUsername", .description = "Updates the username for a user", .persisted = true};
};

struct RequestRegisterPushId : UserRequest<SessionUser> {
  static constexpr APIAttribute Attribute{.uri = "user/registerPushId",
                                          .description = "registers a deviceToken (push id)"};
};

struct RequestUnregisterPushId : UserRequest<SessionUser> {
  static constexpr APIAttribute Attribute{.uri = "user/unregisterPushId", .description = "unregister a push token"};
};

struct UserImageUpload : Response {
  std::string uploadId;
  std::string url;
  std::optional<std::vector<KeyValue>> postParameters;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("uploadId", &UserImageUpload::uploadId), Field("url", &UserImageUpload::url),
                                  Field("postParameters", &UserImageUpload::postParameters));
  }
};

struct RequestUserImageUpload : Request<UserImageUpload> {
  static constexpr APIAttribute Attribute{.uri = "user/imageUpload",
                                          .description = "request upload parameters for a new user image"};
};

struct RequestUserImageUploadComplete : Request<Response> {
  static constexpr APIAttribute Attribute{.uri = "user/imageUploadComplete",
                                          .description = "called when the user image upload is done"};
};

struct RequestBlockUser : UserRequest<SessionUser, User> {
  static constexpr APIAttribute Attribute{.uri = "user/blockUser", .description = "blocks a user"};
};

struct RequestUnblockUser : UserRequest<SessionUser, User> {
  static constexpr APIAttribute Attribute{.uri = "user/unblockUser", .description = "unblocks a user"};
};

}  // namespace vexmo::connector
