/*
 * Gives account modules one protected call for each request to the server about users. Each
 * returns the promise of the answer, so a derived module decides what to do with a user or a
 * failure. The calls don't depend on each other and keep no state.
 */
#pragma once

#include "backend/VantorMethods.h"
#include "connector/records/AccountUpdates.h"
#include "connector/records/Login.h"
#include "connector/records/OtherUsers.h"

namespace vexmo::backend {

// What an account module asks of the server. Whatever is about this device names it.
class UserRequests : public VantorMethods {
 protected:
  using SessionUserPromise = Promise<connector::SessionUser>;

  // Needs no user, unlike Register, which sends the one it is given.
  SessionUserPromise AutoRegister(bool acceptedTermsOfService, bool applicationSpecific);
  SessionUserPromise DeviceLogin(const std::string& advertisingId);
  // The user goes out unchanged, without this device's id being added.
  SessionUserPromise Login(const connector::SessionUser& user, const std::string& advertisingId);
  SessionUserPromise LoginFacebook(const connector::SessionUser& user, const std::string& advertisingId);
  SessionUserPromise Register(const connector::SessionUser& user, const std::string& advertisingId,
                              bool acceptedTermsOfService);
  // Taken by value because the device id is written into it before sending.
  SessionUserPromise ResetPassword(connector::SessionUser user);

  // The user id replaces a "userId" that the parameters may contain.
  SessionUserPromise UpdateUser(int64_t userId, Json parameters);
  SessionUserPromise UpdateUsername(const std::string& username, int64_t userId);
  SessionUserPromise RegisterPushId(const connector::OptionalText& deviceToken, const std::string& pushToken);
  SessionUserPromise UnregisterPushId(const std::string& pushToken);
  // Here and in UnblockUser, the id is that of the other player.
  SessionUserPromise BlockUser(int64_t userId);
  SessionUserPromise UnblockUser(int64_t userId);

  // The answer is a list of users rather than a session user.
  Promise<connector::UserList> ReadUsers(const std::vector<std::string>& userIds);
  Promise<connector::UserList> ReadUsersByFacebookIds(const std::vector<std::string>& facebookIds);
  Promise<connector::Response> ReportUser(const std::string& description, int64_t reportedUserId,
                                          const std::vector<connector::ReportContext>& reportContext);
};

}  // namespace vexmo::backend
