/*
 * Sends changes of the account to the server and brings the local copy in _userData into line once
 * the server has agreed. Updates of the profile run through SendUpdate, which stores the answer
 * and then tells the listeners. After a login the class listens for settings, and their arrival
 * starts the routine that may ask for the migration of statistics. A logout stops the routines and
 * empties the stored data before it is announced.
 */
#include "account/UserUpdatedMessage.h"
#include "account/VexmoUserMethods.h"
#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"
#include "platform/SocialNetwork.h"
#include "services/bus/Broadcaster.h"
#include "services/language/VXLanguageHelper.h"
#include "services/time/CommonHelper.h"
#include "services/time/TickUtil.h"

// What an account can do beside logging in.
namespace vexmo::account {

using connector::RequestSettings;
using connector::SessionUser;
using services::CommonHelper;
using services::VXLanguageHelper;

namespace {

struct MigrationConfig {
  // 1440 minutes make one day.
  int MinutesBetweenMigrationAttempt = 1440;

  static constexpr auto Fields() {
    return FieldTable(Field("MinutesBetweenMigrationAttempt", &MigrationConfig::MinutesBetweenMigrationAttempt));
  }
};

}  // namespace

// Sends the given values without writing them to _userData first, so a refused name or address
// leaves the local copy as it was.
Promise<VexmoUser> VexmoUserMethods::UpdateUser(const std::string& username, const std::string& email,
                                                const std::string& password) {
  RequestVexmoUpdateUser changes;
  changes.username = username;
  changes.email = email;
  changes.password = password;
  return SendUpdate(std::move(changes));
}

// Sends what _userData already holds, so the caller stores its changes there first. The password
// isn't set and therefore stays as it is on the server.
Promise<VexmoUser> VexmoUserMethods::UpdateUser() {
  RequestVexmoUpdateUser changes;
  changes.username = _userData->GetUsername();
  changes.email = _userData->GetEmail();
  // The server takes a new link to the social network only with its proof.
  if (!_userData->GetFacebookId().value_or("").empty())
    changes.facebookAccessToken = platform::SocialNetwork::Get().AccessToken();
  return SendUpdate(std::move(changes));
}

// Adds the fields that both forms of UpdateUser share. They come from _userData and replace
// whatever the caller had put into these three.
Promise<VexmoUser> VexmoUserMethods::SendUpdate(RequestVexmoUpdateUser changes) {
  changes.facebookId = _userData->GetFacebookId();
  changes.avatarCode = _userData->GetAvatarCode();
  changes.vexmoLocale = VXLanguageHelper::GetCurrentLocale();
  return _requests->UpdateUser(changes)
      .Then(this,
            [this](const VexmoUser& user) {
              // The user is stored before anyone is told, so listeners that read _userData find
              // the new account.
              _userData->SetUser(user);
              TriggerOnUserUpdated(_userData->Get());
            })
      .Catch(LogAs("UpdateUser"));
}

// Direct listeners of OnUserUpdated hear of it first, then those on the Broadcaster. The pointer
// must not be null, as it is dereferenced at once; the message shares the same object instead of
// copying it.
void VexmoUserMethods::TriggerOnUserUpdated(const std::shared_ptr<const VexmoUserData>& userData) {
  OnUserUpdated(*userData);
  UserUpdatedMessage message;
  message.UserData = userData;
  services::Broadcaster::Publish(message);
}

Promise<VexmoUser> VexmoUserMethods::ForgotPassword(const std::string& email) {
  return _requests->ForgotPassword(email, VXLanguageHelper::GetCurrentLocale()).Catch(LogAs("ForgotPassword"));
}

Promise<Response> VexmoUserMethods::DisconnectFacebook() {
  // The id is removed here only after the server has agreed. If it stayed, the next SendUpdate
  // would send it again.
  return _requests->RequestFacebookDisconnect()
      .Then(this, [this](const Response&) { _userData->SetFacebookId(std::nullopt); })
      .Catch(LogAs("DisconnectFacebook"));
}

Promise<std::vector<VexmoUser>> VexmoUserMethods::GetUsersByFacebookId(const std::vector<std::string>& facebookIds) {
  return _requests->GetUsersByFacebookId(facebookIds, VXLanguageHelper::GetCurrentLocale())
      .Then([](const VexmoUserListResponse& answer) { return answer.Users.Items(); });
}

Promise<SessionUser> VexmoUserMethods::RequestRegisterPushId(const std::string& token) {
  // The token is remembered only when the registration succeeded, so a failed one doesn't pass for
  // done.
  return RegisterPushId(std::nullopt, token)
      .Then(this, [this, token](const SessionUser&) { _userData->SetToken(token); })
      .Catch(LogAs("RequestRegisterPushId"));
}

Promise<> VexmoUserMethods::RequestUnregisterPushId(const std::string& token) {
  return _requests->UnregisterPushId(token).Catch(LogAs("RequestUnregisterPushId"));
}

Promise<connector::UserList> VexmoUserMethods::RequestReadUsers(const std::vector<std::string>& userIds) {
  return ReadUsers(userIds);
}

Promise<Response> VexmoUserMethods::RequestReportQuestion(const QuestionReport& report) {
  return _requests->ReportQuestionRequest(report);
}

Promise<Response> VexmoUserMethods::ReportUser(const std::string& description, int64_t reportedUserId,
                                               const connector::ReportContext& context) {
  return UserRequests::ReportUser(description, reportedUserId, {context});
}

Promise<Response> VexmoUserMethods::RequestMigrationToNewEngine() { return _requests->RequestMigrationToNewEngine(); }

void VexmoUserMethods::OnLogin(const backend::LoginResult&) {
  // Removing the listener first leaves exactly one after a second login. Without this OnSettings
  // would run twice for one answer.
  QueueExecutor().UnsubscribeFromRequests<RequestSettings>({this, &VexmoUserMethods::OnSettings});
  QueueExecutor().ListenToRequests<RequestSettings>({this, &VexmoUserMethods::OnSettings});
}

// Runs for each settings answer; how often the server is really asked to migrate is decided in
// MigrateStatistics.
void VexmoUserMethods::OnSettings(const connector::Settings&) {
  services::TickUtil::Reset();
  StartRoutine(MigrateStatistics());
}

// The server moves the statistics of old players once. The document comes first: its date decides.
Routine VexmoUserMethods::MigrateStatistics() {
  auto* states = backend::FindModule<VexmoUserStateMethods>();
  if (!states) co_return;
  // The reference is used after the wait and again when the server answers, so the module has to
  // outlive both.
  auto& document = states->PrivateClientOnlyReadWriteTypeData();
  Until isMerged([&document] { return document.IsMergedAndValidated(); });
  co_await isMerged;

  const int64_t lastAttempt = document.UserDataState().lastMigrationAttempt;
  const DateTime now = CommonHelper::GetCurrentServerTime();
  const int pause = backend::ClientProperty<MigrationConfig>("ClassicGameConfig").MinutesBetweenMigrationAttempt;
  // The field holds either the time of the last attempt or the mark MigrationDone, so the mark is
  // tested before the value is read as a time. With a pause of 1440, an attempt 1440 minutes ago
  // still ends the routine, and one 1441 minutes ago lets it go on.
  if (lastAttempt == UserDataState::MigrationDone || (now - DateTime::FromPacked(lastAttempt)).TotalMinutes() <= pause)
    co_return;
  const auto keep = [&document](int64_t attempt) {
    document.UserDataState().lastMigrationAttempt = attempt;
    document.Save(true);
  };
  // The time is saved before the request goes out, so an attempt that fails or is cut short also
  // starts the pause. Success replaces it with MigrationDone, which ends the attempts for good.
  keep(now.Packed());
  RequestMigrationToNewEngine()
      .Then(this, [keep](const Response&) { keep(UserDataState::MigrationDone); })
      .Catch([](const std::exception&) { Log::Error("Migration call failed"); });
}

void VexmoUserMethods::OnLogout(bool) {
  // Routines stop before the data goes, so a waiting migration doesn't carry on into the
  // logged-out state. The two events come last, and their listeners find the account already
  // empty.
  StopRoutines();
  _loginPause.Cancel();
  _userData->ClearMemoryAndFile();
  _isLoggedOut = true;
  RegistrationRequired = false;  // the next login asks anew, and would hear it twice
  OnLoggedOut();
  OnLogoutCompleted();
}

}  // namespace vexmo::account
