/*
 * Fills in the requests of an account module and passes each to Send, whose promise goes straight
 * back to the caller. Two helpers cover the common beginnings: one names this device, the other
 * takes a user and an advertising id from the caller. Nothing is stored here, so acting on the
 * answer is left to the caller.
 */
#include "backend/account/UserRequests.h"

#include "platform/Device.h"

namespace vexmo::backend {

using namespace connector;

namespace {

// A request about a user who is on this device.
template <class R>
R OnThisDevice() {
  // The rest of the user stays as the request makes it, and the callers add what they need.
  R request;
  request.user.deviceId = platform::Device::Get().Id();
  return request;
}

// Takes the user as given and adds no device id, so a caller that needs one must have set it. The
// request type has to be named in the call, as it appears only in the result.
template <class R>
R About(const SessionUser& user, const std::string& advertisingId) {
  R request;
  request.user = user;
  request.advertisingId = advertisingId;
  return request;
}

}  // namespace

// No user data but the device id goes along, since there may be no account yet.
Promise<SessionUser> UserRequests::AutoRegister(bool acceptedTermsOfService, bool applicationSpecific) {
  auto request = OnThisDevice<RequestAutoRegister>();
  request.acceptedTerms = acceptedTermsOfService;
  request.applicationSpecific = applicationSpecific;
  return Send(request);
}

// The device id alone says who logs in.
Promise<SessionUser> UserRequests::DeviceLogin(const std::string& advertisingId) {
  auto request = OnThisDevice<RequestDeviceLogin>();
  request.advertisingId = advertisingId;
  return Send(request);
}

// Unlike DeviceLogin, this relies on what the caller has put into the user.
Promise<SessionUser> UserRequests::Login(const SessionUser& user, const std::string& advertisingId) {
  return Send(About<RequestLogin>(user, advertisingId));
}

Promise<SessionUser> UserRequests::LoginFacebook(const SessionUser& user, const std::string& advertisingId) {
  return Send(About<RequestFacebookLogin>(user, advertisingId));
}

Promise<SessionUser> UserRequests::Register(const SessionUser& user, const std::string& advertisingId,
                                            bool acceptedTermsOfService) {
  auto request = About<RequestRegister>(user, advertisingId);
  request.acceptedTerms = acceptedTermsOfService;
  return Send(request);
}

// The user is a copy, so the device id set here doesn't reach the caller's own object.
Promise<SessionUser> UserRequests::ResetPassword(SessionUser user) {
  user.deviceId = platform::Device::Get().Id();
  RequestResetPassword request;
  request.user = std::move(user);
  return Send(request);
}

Promise<SessionUser> UserRequests::UpdateUser(int64_t userId, Json parameters) {
  RequestUpdateUserDict request;
  request.user = std::move(parameters);
  // Set after the parameters are in place, so the argument wins over a "userId" among them.
  request.user["userId"] = userId;
  return Send(request);
}

// The new name goes into userNameForTag, and the user id says whose name it is.
Promise<SessionUser> UserRequests::UpdateUsername(const std::string& username, int64_t userId) {
  auto request = OnThisDevice<RequestUpdateUsername>();
  request.user.userNameForTag = username;
  request.user.userId = userId;
  return Send(request);
}

// Carries two tokens: the optional device token is passed on as it is, the push token as
// firebaseToken.
Promise<SessionUser> UserRequests::RegisterPushId(const OptionalText& deviceToken, const std::string& pushToken) {
  auto request = OnThisDevice<RequestRegisterPushId>();
  request.user.deviceToken = deviceToken;
  request.user.firebaseToken = pushToken;
  return Send(request);
}

// Names the push token alone, without the device token that RegisterPushId also sends.
Promise<SessionUser> UserRequests::UnregisterPushId(const std::string& pushToken) {
  auto request = OnThisDevice<RequestUnregisterPushId>();
  request.user.firebaseToken = pushToken;
  return Send(request);
}

// The user in the request is the one to be blocked, not the player, so no device is named.
Promise<SessionUser> UserRequests::BlockUser(int64_t userId) {
  RequestBlockUser request;
  request.user.userId = userId;
  return Send(request);
}

Promise<SessionUser> UserRequests::UnblockUser(int64_t userId) {
  RequestUnblockUser request;
  request.user.userId = userId;
  return Send(request);
}

// The ids travel as text here, while the requests about a single user take a number.
Promise<UserList> UserRequests::ReadUsers(const std::vector<std::string>& userIds) {
  RequestReadUsers request;
  request.userIds = userIds;
  return Send(request);
}

Promise<UserList> UserRequests::ReadUsersByFacebookIds(const std::vector<std::string>& facebookIds) {
  RequestFacebookUsersByIdWithoutStats request;
  request.facebookIds = facebookIds;
  return Send(request);
}

// The answer is a plain Response and brings no user back.
Promise<Response> UserRequests::ReportUser(const std::string& description, int64_t reportedUserId,
                                           const std::vector<ReportContext>& reportContext) {
  ReportUserRequest request;
  request.description = description;
  request.reportedUserId = reportedUserId;
  request.reportContext = reportContext;
  return Send(request);
}

}  // namespace vexmo::backend
