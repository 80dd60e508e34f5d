/*
 * Declares the account calls and the plain structs that feed them. The object works on a queue it
 * does not own and answers with promises; UpdatesLeftByEarlierRun gives a list of them, each
 * beside its request. A player gets in by name and password, by a new account or by the device,
 * and only LoginUserByDevice changes the queue's user.
 */
#pragma once

#include "account/Requests.h"
#include "connector/QueueExecutor.h"

namespace vexmo::account {

struct DeviceIdentity {
  std::string deviceId;
  std::string advertisingId;
};

// The user name and mail also travel with a refusal of CreateUser; the password does not.
struct Credentials {
  std::string username;
  std::string password;
  std::string email;
};

// The flags are independent and start false, so a caller sets just those that apply.
struct QuestionReport {
  std::string questionId;
  bool factual = false;
  bool spelling = false;
  bool wrongCategory = false;
  bool badContent = false;
  std::string comment;
};

// Asks the server about accounts. What it refuses breaks the promise with a ServerErrorException.
class VexmoUserRequests {
 public:
  explicit VexmoUserRequests(connector::QueueExecutor& queue) : _queue(queue) {}

  Promise<VexmoSessionUser> Login(const std::string& username, const std::string& password, const std::string& locale);
  Promise<VexmoSessionUser> CreateUser(const DeviceIdentity& device, const Credentials& credentials,
                                       const std::string& locale);
  Promise<VexmoSessionUser> AutoRegister(const DeviceIdentity& device, const std::string& locale);
  // The queue speaks for that user from now on.
  Promise<VexmoSessionUser> LoginUserByDevice(int64_t userId, const DeviceIdentity& device, const std::string& locale);
  // Breaks with the connector's own error.
  Promise<GetUsersByDeviceResponse> GetUsersByDevice(const DeviceIdentity& device);

  Promise<VexmoUser> UpdateUser(const RequestVexmoUpdateUser& changes);
  std::vector<std::pair<RequestVexmoUpdateUser, Promise<VexmoUser>>> UpdatesLeftByEarlierRun();
  Promise<VexmoUser> ReadAccount();  // the player's own
  Promise<VexmoUser> ForgotPassword(const std::string& email, const std::string& locale);
  Promise<> UnregisterPushId(const std::string& pushToken);
  Promise<VexmoUserListResponse> GetUsersByFacebookId(const std::vector<std::string>& facebookIds,
                                                      const std::string& locale);
  Promise<Response> RequestFacebookDisconnect();
  Promise<Response> RequestMigrationToNewEngine();
  Promise<Response> ReportQuestionRequest(const QuestionReport& report);

 private:
  // Name and mail serve only the error; they are not added to the request.
  template <connector::IsRequest R>
  Promise<typename R::Answer> Send(R request, const OptionalText& name = {}, const OptionalText& mail = {});

  // Held by reference: the queue must outlive this object, and a changed UserId shows to whoever
  // else uses it.
  connector::QueueExecutor& _queue;
};

}  // namespace vexmo::account
