/*
 * Holds the requests by which a player looks up, finds or reports other users, and the answers to
 * them. Lookups go by user id or by Facebook id and give a UserList, or a single User for
 * RequestReadUser. Finding online users can also ask for statistics, which come back beside each
 * user in UserWithStats. A report is put together from ReportContext values, best made with its
 * create functions.
 */
#pragma once

#include "connector/records/Statistics.h"
#include "connector/records/UserStates.h"
#include "connector/records/Users.h"

namespace vexmo::connector {

struct UserList : Response {
  // The member and its wire name are singular though it can hold many users, so a loop goes over
  // user.Items().
  SingleOrArray<User> user;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("user", &UserList::user)); }
};

struct RequestReadUsers : Request<UserList> {
  // Ids travel as text here, while ReportUserRequest has its id as a number, so a caller with one
  // form has to convert for the other.
  std::vector<std::string> userIds;

  static constexpr APIAttribute Attribute{.uri = "user/readUsers",
                                          .description = "Reads Multiple Users from the server."};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("userIds", &RequestReadUsers::userIds)); }
};

struct RequestReadUser : Request<User> {
  // A list under the same wire name as in RequestReadUsers, although the answer is a single User.
  std::vector<std::string> userIds;

  static constexpr APIAttribute Attribute{.uri = "user/readOtherUser",
                                          .description = "Reads one user from the server."};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("userIds", &RequestReadUser::userIds)); }
};

struct RequestFacebookUsersById : Request<UserList> {
  std::vector<std::string> facebookIds;

  static constexpr APIAttribute Attribute{.uri = "user/readUsersByFacebookIds",
                                          .description = "return all users that match the given facebook ids"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("facebookIds", &RequestFacebookUsersById::facebookIds));
  }
};

// Has the body and answer type of RequestFacebookUsersById. Even the descriptions are equal, so
// tell the two apart by uri.
struct RequestFacebookUsersByIdWithoutStats : Request<UserList> {
  std::vector<std::string> facebookIds;

  static constexpr APIAttribute Attribute{.uri = "user/readUsersByFacebookIdsWithoutStats",
                                          .description = "return all users that match the given facebook ids"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("facebookIds", &RequestFacebookUsersByIdWithoutStats::facebookIds));
  }
};

// The presence travels with the common members.
struct RequestUpdateOnlinePresence : Request<UserStateResponse> {
  // Only the Attribute is declared, so the fields are those inherited from Request.
  static constexpr APIAttribute Attribute{.uri = "user/updateOnlinePresence",
                                          .description = "Updates the online presence of the user"};
};

struct FindOnlineUsersStatisticsRequest {
  // One aggregation applies to all the names in an entry. To aggregate two statistics differently,
  // send two entries in statisticsRequests.
  std::vector<std::string> statisticNames;
  std::string aggregation;

  static constexpr auto Fields() {
    return FieldTable(Field("statisticNames", &FindOnlineUsersStatisticsRequest::statisticNames),
                      Field("aggregation", &FindOnlineUsersStatisticsRequest::aggregation));
  }
};

// Keeps the statistics next to the user they belong to, so no matching by id is needed afterwards.
struct UserWithStats {
  User user;
  SingleOrArray<GetStatisticsEntry> statisticEntries;

  static constexpr auto Fields() {
    return FieldTable(Field("user", &UserWithStats::user), Field("statisticEntries", &UserWithStats::statisticEntries));
  }
};

struct FindOnlineUsersResponse : Response {
  SingleOrArray<UserWithStats> users;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("users", &FindOnlineUsersResponse::users)); }
};

struct RequestFindOnlineUsers : Request<FindOnlineUsersResponse> {
  std::string onlineNamespace;
  // Starts at 0, so a caller has to set how many users it wants.
  int desiredNumberOfUsers = 0;
  int64_t referenceValue = 0;
  // Leave unset to ask for the users without naming any statistics.
  std::optional<std::vector<FindOnlineUsersStatisticsRequest>> statisticsRequests;

  static constexpr APIAttribute Attribute{.uri = "user/findOnlineUsers",
                                          .description = "Finds a set of users currently online in this game"};
  static constexpr auto Fields() {
    using R = RequestFindOnlineUsers;
    return ExtendFields<Request>(
        Field("onlineNamespace", &R::onlineNamespace), Field("desiredNumberOfUsers", &R::desiredNumberOfUsers),
        Field("referenceValue", &R::referenceValue), Field("statisticsRequests", &R::statisticsRequests));
  }
};

// BAD_USERNAME comes first and so has the value 0, and it is also the default type of a
// ReportContext.
enum class ReportContextType { BAD_USERNAME, CHAT_ABUSE, BAD_PROFILE_IMAGE, OTHER };

// One reason for a report. The create functions set only the members that belong to their type and
// leave the rest at the defaults: createChatReport(42) gives CHAT_ABUSE, no message and thread 42,
// while the other three leave the thread at 0.
struct ReportContext {
  ReportContextType type = ReportContextType::BAD_USERNAME;
  OptionalText message;
  int64_t chatThreadId = 0;

  static ReportContext createChatReport(int64_t chatThreadId) {
    return {.type = ReportContextType::CHAT_ABUSE, .chatThreadId = chatThreadId};
  }
  static ReportContext createBadProfileImageReport() { return {.type = ReportContextType::BAD_PROFILE_IMAGE}; }
  // Gives the same as a default ReportContext, as this is the default type. It is spelled out so
  // that a changed default would not change the report.
  static ReportContext cretaeBadUsernameReport() { return {.type = ReportContextType::BAD_USERNAME}; }
  // The only one that sets a message. The text is taken by value and moved in, so a temporary is
  // not copied.
  static ReportContext createGenericReport(std::string message) {
    return {.type = ReportContextType::OTHER, .message = std::move(message)};
  }

  static constexpr auto Fields() {
    return FieldTable(Field("type", &ReportContext::type), Field("message", &ReportContext::message),
                      Field("chatThreadId", &ReportContext::chatThreadId));
  }
};

struct ReportUserRequest : Request<Response> {
  // Part of the body, and not to be confused with the description in Attribute. It covers the
  // whole report, while each context can have its own message.
  OptionalText description;
  int64_t reportedUserId = 0;
  std::vector<ReportContext> reportContext;

  // The only request in this header that sets persisted.
  static constexpr APIAttribute Attribute{
      .uri = "user/report", .description = "Report a user for misbehaving", .persisted = true};
  static constexpr auto Fields() {
    using R = ReportUserRequest;
    return ExtendFields<Request>(Field("description", &R::description), Field("reportedUserId", &R::reportedUserId),
                                 Field("reportContext", &R::reportContext));
  }
};

}  // namespace vexmo::connector
