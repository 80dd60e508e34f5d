/*
 * Turns account calls into request objects and puts them on the connector's queue, handing back
 * promises of the answer. Most calls go through Send, which wraps the queue's promise so that a
 * refusal by the server also carries the user name and mail that were sent. Where the caller wants
 * just the account, UserIn then cuts the response down to its user. Updates left in the queue by
 * an earlier run get the same wrapping, so callers meet one kind of refusal for old and new ones.
 */
#include "account/VexmoUserRequests.h"

#include "account/ServerErrorException.h"
#include "platform/Device.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::account {

using connector::ServerError;

namespace {

// R must have both fields at its top level; a request that nests its device id, like the one for
// the push token, is filled by hand instead.
template <class R>
R From(const DeviceIdentity& device) {
  R request;
  request.deviceId = device.deviceId;
  request.advertisingId = device.advertisingId;
  return request;
}

VexmoUser UserIn(const VexmoUserResponse& answer) { return answer.User; }

template <class Answer>
Promise<Answer> NamingWhatWasSent(const Promise<Answer>& answer, const OptionalText& name, const OptionalText& mail) {
  // Name and mail are captured by value because the answer may come after the caller's strings are
  // gone. For an error that is no ServerError the handler returns without throwing one of its own.
  return answer.Catch([name, mail](const std::exception& error) {
    if (const auto* refusal = dynamic_cast<const ServerError*>(&error))
      throw ServerErrorException(*refusal, name, mail);
  });
}

}  // namespace

// The template's body lives in this source file, so Send can be used only from here. The request
// is a copy that is moved into the queue.
template <connector::IsRequest R>
Promise<typename R::Answer> VexmoUserRequests::Send(R request, const OptionalText& name, const OptionalText& mail) {
  return NamingWhatWasSent(_queue.QueueRequest(std::move(request)), name, mail);
}

Promise<VexmoSessionUser> VexmoUserRequests::Login(const std::string& username, const std::string& password,
                                                   const std::string& locale) {
  RequestVexmoLogin request;
  request.username = username;
  request.password = password;
  request.vexmoLocale = locale;
  return Send(request, username);
}

Promise<VexmoSessionUser> VexmoUserRequests::CreateUser(const DeviceIdentity& device, const Credentials& credentials,
                                                        const std::string& locale) {
  auto request = From<RequestVexmoRegister>(device);
  request.username = credentials.username;
  request.password = credentials.password;
  request.email = credentials.email;
  request.vexmoLocale = locale;
  return Send(request, credentials.username, credentials.email);
}

Promise<VexmoSessionUser> VexmoUserRequests::AutoRegister(const DeviceIdentity& device, const std::string& locale) {
  auto request = From<RequestVexmoAutoregister>(device);
  request.vexmoLocale = locale;
  return Send(request);
}

Promise<VexmoSessionUser> VexmoUserRequests::LoginUserByDevice(int64_t userId, const DeviceIdentity& device,
                                                               const std::string& locale) {
  // The user id goes onto the shared queue, not into the request, so it is set before queueing.
  _queue.UserId = userId;
  auto request = From<RequestVexmoLoginByDevice>(device);
  request.vexmoLocale = locale;
  return Send(request);
}

Promise<GetUsersByDeviceResponse> VexmoUserRequests::GetUsersByDevice(const DeviceIdentity& device) {
  return _queue.QueueRequest(From<RequestVexmoGetUsersByDevice>(device));
}

Promise<VexmoUser> VexmoUserRequests::UpdateUser(const RequestVexmoUpdateUser& changes) {
  return Send(changes, changes.username, changes.email).Then(UserIn);
}

std::vector<std::pair<RequestVexmoUpdateUser, Promise<VexmoUser>>> VexmoUserRequests::UpdatesLeftByEarlierRun() {
  std::vector<std::pair<RequestVexmoUpdateUser, Promise<VexmoUser>>> updates;
  // Each promise is paired with its request, as only the request still tells what was to be
  // changed.
  for (const auto& [changes, answer] : _queue.LeftByEarlierRun<RequestVexmoUpdateUser>())
    updates.emplace_back(changes, NamingWhatWasSent(answer, changes.username, changes.email).Then(UserIn));
  return updates;
}

Promise<VexmoUser> VexmoUserRequests::ReadAccount() { return Send(RequestVexmoReadAccount()).Then(UserIn); }

Promise<VexmoUser> VexmoUserRequests::ForgotPassword(const std::string& email, const std::string& locale) {
  RequestVexmoForgotPassword request;
  request.email = email;
  request.vexmoLocale = locale;
  // The mail comes after the name in Send, so the unused name must be passed explicitly.
  return Send(request, std::nullopt, email).Then(UserIn);
}

Promise<> VexmoUserRequests::UnregisterPushId(const std::string& pushToken) {
  RequestUnregisterPushId request;
  request.user.deviceId = platform::Device::Get().Id();
  request.user.firebaseToken = pushToken;
  return Send(request).WithoutValue();
}

Promise<VexmoUserListResponse> VexmoUserRequests::GetUsersByFacebookId(const std::vector<std::string>& facebookIds,
                                                                       const std::string& locale) {
  RequestFacebookUsersById request;
  request.facebookIds = facebookIds;
  request.vexmoLocale = locale;
  return Send(request);
}

// The qualifier is needed: inside the class the bare name finds this method, not the request type.
Promise<Response> VexmoUserRequests::RequestFacebookDisconnect() { return Send(account::RequestFacebookDisconnect()); }

Promise<Response> VexmoUserRequests::RequestMigrationToNewEngine() {
  return Send(account::RequestMigrationToNewEngine());
}

Promise<Response> VexmoUserRequests::ReportQuestionRequest(const QuestionReport& report) {
  RequestVexmoReportQuestion request;
  request.questionId = report.questionId;
  request.factual = report.factual;
  request.spelling = report.spelling;
  request.wrongCategory = report.wrongCategory;
  request.badContent = report.badContent;
  request.comment = report.comment;
  // Read at the moment of the call, where Login and others take the locale from their caller.
  request.vexmoLocale = services::VXLanguageHelper::GetCurrentLocale();
  return Send(request);
}

}  // namespace vexmo::account
