/*
 * Describes the account requests and their answers as plain records. Fields() ties each member to
 * its name in the message, and Attribute gives the address and the conditions for sending.
 * ExtendFields puts a record's own fields on top of those of its base, and a record without a
 * Fields() of its own inherits the base's. The template argument of a request is the record its
 * answer is read into.
 */
#pragma once

#include "account/VexmoUser.h"

// What the client asks of the server about accounts.
namespace vexmo::account {

using connector::APIAttribute;
using connector::Request;
using connector::Response;

struct VexmoUserResponse : Response {
  VexmoUser User;

  // The text is the name both sides use in the message. The member may be renamed freely, but
  // another text here would no longer match what the other side sends.
  static constexpr auto Fields() { return ExtendFields<Response>(Field("apiUser", &VexmoUserResponse::User)); }
};

struct VexmoUserListResponse : Response {
  // Readers take the users out through Items(), as GetUsersByFacebookId does.
  SingleOrArray<VexmoUser> Users;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("apiUserList", &VexmoUserListResponse::Users)); }
};

// Carries SessionUser records, not VexmoUser ones, and under a field name of its own, so it can't
// stand in for VexmoUserListResponse.
struct GetUsersByDeviceResponse : Response {
  SingleOrArray<connector::SessionUser> Users;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("userResponseList", &GetUsersByDeviceResponse::Users));
  }
};

// Each says for which market the player plays, such as "de_DE".
template <class AnswerRecord>
struct LocalisedRequest : Request<AnswerRecord> {
  OptionalText vexmoLocale;

  static constexpr auto Fields() {
    // Derived requests have to extend LocalisedRequest and not Request directly, or their locale
    // would be missing from the message.
    return ExtendFields<Request<AnswerRecord>>(Field("vexmoLocale", &LocalisedRequest::vexmoLocale));
  }
};

// Needs no login, since the account comes into being only with this call. The answer is a
// VexmoSessionUser, as it is for the logins below.
struct RequestVexmoRegister : LocalisedRequest<VexmoSessionUser> {
  OptionalText username;
  OptionalText password;
  OptionalText email;
  OptionalText avatarCode;

  static constexpr APIAttribute Attribute{
      .uri = "user/vexmo/create", .description = "Registers a new VX user", .requiresLogin = false};
  static constexpr auto Fields() {
    using R = RequestVexmoRegister;
    // LocalisedRequest without an argument means the base this struct derives from, here
    // LocalisedRequest<VexmoSessionUser>. The other requests below use the same short form.
    return ExtendFields<LocalisedRequest>(Field("username", &R::username), Field("password", &R::password),
                                          Field("email", &R::email), Field("avatarCode", &R::avatarCode));
  }
};

// Both fields are optional in the record, so it is up to the sender to fill them; nothing here
// checks that they are there.
struct RequestVexmoLogin : LocalisedRequest<VexmoSessionUser> {
  OptionalText username;
  OptionalText password;

  static constexpr APIAttribute Attribute{
      .uri = "user/vexmo/login", .description = "Logs a VX user in", .requiresLogin = false};
  static constexpr auto Fields() {
    return ExtendFields<LocalisedRequest>(Field("username", &RequestVexmoLogin::username),
                                          Field("password", &RequestVexmoLogin::password));
  }
};

// Adds no fields, because the server makes up both name and password. What it inherits, the locale
// included, is all that is sent.
struct RequestVexmoAutoregister : LocalisedRequest<VexmoSessionUser> {
  static constexpr APIAttribute Attribute{
      .uri = "user/vexmo/autoregister",
      .description = "Automatically registers a VX user with a random name and password",
      .requiresLogin = false};
};

// Derives from Request directly and so carries no locale, unlike the login by device below.
struct RequestVexmoGetUsersByDevice : Request<GetUsersByDeviceResponse> {
  static constexpr APIAttribute Attribute{
      .uri = "user/vexmo/getUsersByDevice",
      .description = "Fetches a list of different VX users previously logged in on this device",
      .requiresLogin = false};
};

// Adds no field for a user or a device; beyond the locale it relies on what Request itself brings
// along.
struct RequestVexmoLoginByDevice : LocalisedRequest<VexmoSessionUser> {
  static constexpr APIAttribute Attribute{
      .uri = "user/vexmo/loginByDevice", .description = "Logs a VX user in by device", .requiresLogin = false};
};

struct RequestVexmoFindUser : LocalisedRequest<VexmoUserResponse> {
  // A plain string and not an OptionalText, as a search without a name makes no sense. It can
  // still be empty.
  std::string username;

  static constexpr APIAttribute Attribute{.uri = "user/vexmo/findUser", .description = "Find user by exact username"};
  static constexpr auto Fields() {
    return ExtendFields<LocalisedRequest>(Field("username", &RequestVexmoFindUser::username));
  }
};

// What is empty stays as it is.
struct RequestVexmoUpdateUser : LocalisedRequest<VexmoUserResponse> {
  OptionalText username;
  OptionalText email;
  // UpdateUser() without arguments leaves this unset, which is how a change of name or address
  // spares the password.
  OptionalText password;
  OptionalText facebookId;
  // Set only when there is a facebookId that isn't empty, and only by UpdateUser() without
  // arguments.
  OptionalText facebookAccessToken;
  OptionalText avatarCode;

  static constexpr APIAttribute Attribute{.uri = "user/vexmo/updateUser",
                                          .description = "Used to update password, username, and email of a user",
                                          .persisted = true};
  static constexpr auto Fields() {
    using R = RequestVexmoUpdateUser;
    return ExtendFields<LocalisedRequest>(Field("username", &R::username), Field("email", &R::email),
                                          Field("password", &R::password), Field("facebookId", &R::facebookId),
                                          Field("facebookAccessToken", &R::facebookAccessToken),
                                          Field("avatarCode", &R::avatarCode));
  }
};

// An update that changes nothing is answered with the whole account.
struct RequestVexmoReadAccount : Request<VexmoUserResponse> {
  // Takes the address from RequestVexmoUpdateUser, so the two can't drift apart. That struct has
  // to stay above this one. As this record adds no fields, it reaches the server as an update
  // without changes.
  static constexpr APIAttribute Attribute{.uri = RequestVexmoUpdateUser::Attribute.uri,
                                          .description = "Reads the player's own account"};
};

struct RequestVexmoForgotPassword : LocalisedRequest<VexmoUserResponse> {
  OptionalText email;

  // Whoever has forgotten the password can't log in, so this must go out without a login.
  static constexpr APIAttribute Attribute{
      .uri = "user/vexmo/forgotPassword", .description = "Used to request a new password", .requiresLogin = false};
  static constexpr auto Fields() {
    return ExtendFields<LocalisedRequest>(Field("email", &RequestVexmoForgotPassword::email));
  }
};

struct RequestFacebookUsersById : LocalisedRequest<VexmoUserListResponse> {
  // All ids travel in one request, and the users found come back together in one list.
  std::vector<std::string> facebookIds;

  static constexpr APIAttribute Attribute{.uri = "user/vexmo/findFacebookUsers",
                                          .description = "return all users that match the given facebook ids"};
  static constexpr auto Fields() {
    return ExtendFields<LocalisedRequest>(Field("facebookIds", &RequestFacebookUsersById::facebookIds));
  }
};

// The answer is a bare Response without the changed user, so DisconnectFacebook has to clear the
// local id itself.
struct RequestFacebookDisconnect : Request<Response> {
  static constexpr APIAttribute Attribute{.uri = "user/vexmo/removeFacebookConnection",
                                          .description = "removes the facebook connection from the user"};
};

// Carries no date and no state. Whether it is time to ask is settled beforehand by
// MigrateStatistics, which also records the outcome, as the bare Response brings nothing to store.
struct RequestMigrationToNewEngine : Request<Response> {
  static constexpr APIAttribute Attribute{.uri = "user/vexmo/migrateVxCustomStatisticsToStandardStatistics",
                                          .description = "Migrates to new engine"};
};

// Unlike the connector's this one can still be sent while the player logs out, and waits for no other.
struct RequestUnregisterPushId : connector::UserRequest<Response> {
  // Not requiring a login is what lets it go out during a logout, and the queue of its own,
  // "push", is what spares it the wait for others.
  static constexpr APIAttribute Attribute{.uri = "user/unregisterPushId",
                                          .description = "Unregisters a deviceToken (push id)",
                                          .requiresLogin = false,
                                          .queueId = "push"};
};

struct RequestVexmoReportQuestion : LocalisedRequest<Response> {
  std::string questionId;
  // The four reasons are independent of each other, so one report can give several. Each starts as
  // false, and the sender sets only those that apply.
  bool factual = false;
  bool spelling = false;
  bool wrongCategory = false;
  bool badContent = false;
  OptionalText comment;

  static constexpr APIAttribute Attribute{
      .uri = "user/vexmo/reportQuestion", .description = "Reports a question", .persisted = true};
  static constexpr auto Fields() {
    using R = RequestVexmoReportQuestion;
    return ExtendFields<LocalisedRequest>(Field("questionId", &R::questionId), Field("factual", &R::factual),
                                          Field("spelling", &R::spelling), Field("wrongCategory", &R::wrongCategory),
                                          Field("badContent", &R::badContent), Field("comment", &R::comment));
  }
};

}  // namespace vexmo::account
