/*
 * Describes the calls to the server about friends and blocked users. Two fetch a list and carry no
 * fields of their own; four change a list, name one user by id, and are marked as persisted. Each
 * type pairs its answer, given as the template argument, with its path in Attribute.
 */
#pragma once

#include "account/Requests.h"

namespace vexmo::social {

// The localised base goes with SendLocalised; the list of blocked users has the plain base and
// goes through Send.
struct RequestVexmoGetFriends : account::LocalisedRequest<account::VexmoUserListResponse> {
  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/getFriends",
                                                     .description = "Used to fetch a list of friends from the server"};
};

struct RequestVexmoAddFriend : connector::Request<account::VexmoUserResponse> {
  // Follows the base in aggregate initialisation, so callers write {{}, id}: the empty braces
  // stand for the base.
  int64_t friendIdToAdd = 0;

  // Designated initialisers must keep the order in which APIAttribute declares its members.
  static constexpr connector::APIAttribute Attribute{
      .uri = "user/vexmo/addFriend", .description = "Used to add a friend to your friends list", .persisted = true};
  static constexpr auto Fields() {
    // Adds the id to the fields of the base; a new member needs its own entry in this table.
    return ExtendFields<Request>(Field("friendIdToAdd", &RequestVexmoAddFriend::friendIdToAdd));
  }
};

struct RequestVexmoRemoveFriend : connector::Request<account::VexmoUserResponse> {
  int64_t friendIdToRemove = 0;

  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/removeFriend",
                                                     .description = "Used to remove a friend from your friends list",
                                                     .persisted = true};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("friendIdToRemove", &RequestVexmoRemoveFriend::friendIdToRemove));
  }
};

// Answers with the same type as the friends request, so one function can unpack both.
struct RequestVexmoGetBlocked : connector::Request<account::VexmoUserListResponse> {
  static constexpr connector::APIAttribute Attribute{
      .uri = "user/vexmo/getBlocked", .description = "Used to fetch a list of blocked users from the server"};
};

// Carries only the id; the caller keeps the rest of the user in case the answer holds none.
struct RequestVexmoBlockUser : connector::Request<account::VexmoUserResponse> {
  int64_t userIdToBlock = 0;

  static constexpr connector::APIAttribute Attribute{
      .uri = "user/vexmo/blockUser", .description = "Used to block another user id", .persisted = true};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("userIdToBlock", &RequestVexmoBlockUser::userIdToBlock));
  }
};

struct RequestVexmoUnblockUser : connector::Request<account::VexmoUserResponse> {
  int64_t userIdToUnblock = 0;

  static constexpr connector::APIAttribute Attribute{
      .uri = "user/vexmo/unblockUser", .description = "Used to unblock a previously blocked user", .persisted = true};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("userIdToUnblock", &RequestVexmoUnblockUser::userIdToUnblock));
  }
};

}  // namespace vexmo::social
