#include "account/VexmoUserMethods.h"

#include "account/LocalPlayer.h"
#include "account/UnaskedLogout.h"
#include "account/UserUpdatedMessage.h"
#include "account/migrations/StatisticsMigration.h"
#include "account/seams/TermsOfService.h"
#include "account/state/FirstAvatar.h"
#include "connector/PersistedRequests.h"
#include "engine/objects/Scenes.h"
#include "platform/CrashReporter.h"
#include "platform/Device.h"
#include "platform/SocialNetwork.h"
#include "services/bus/Broadcaster.h"
#include "services/language/VXLanguageHelper.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::account {

using backend::LoginResult;
using backend::Utils;
using connector::RequestSettings;
using connector::ServerError;
using connector::SessionUser;
using platform::CrashReporter;
using services::VXLanguageHelper;

namespace {

constexpr std::string_view Tag = "VexmoUserMethods";

UnaskedLogout ReasonOf(const std::exception& failure) {
  const auto* refusal = dynamic_cast<const ServerErrorException*>(&failure);
  const bool isGone = refusal && refusal->Error.ServerMessage == ServerError::UserNotFound;
  return isGone ? UnaskedLogout::AccountDeleted : UnaskedLogout::EndedElsewhere;
}

}  // namespace

std::function<void(const std::exception&)> VexmoUserMethods::LogAs(const char* operation) {
  return [operation](const std::exception& error) {
    Log::Error("[VXUserMethods] {} Exception:{}", operation, error.what());
  };
}

template <class Ask>
auto VexmoUserMethods::AsThisDevice(Ask ask) {
  return Utils::GetAdvertisingId().Then(this, [ask = std::move(ask)](const std::string& advertisingId) {
    return ask(DeviceIdentity{platform::Device::Get().Id(), advertisingId});
  });
}

void VexmoUserMethods::Init(const backend::VantorMethodsParams& params) {
  UserRequests::Init(params);
  _requests = std::make_unique<VexmoUserRequests>(QueueExecutor());
  QueueExecutor().SessionEndedEvent.Add(
      {this, [this] {
         if (Scenes::Active() != "GameScene") return;
         const auto leave = [](UnaskedLogout reason) {
           if (Scenes::Active() == "GameScene") LogOutUnasked(reason);  // else the player was faster
         };
         // Only a login is told whether there still is an account.
         AsThisDevice([this](const DeviceIdentity& device) {
           return _requests->LoginUserByDevice(GetUserId(), device, _userData->GetLocale());
         }).Then(this, [leave](const VexmoSessionUser&) {
             leave(UnaskedLogout::EndedElsewhere);
           }).Catch(this, [leave](const std::exception& error) { leave(ReasonOf(error)); });
       }});
}

void VexmoUserMethods::LoginOrRegister() {
  _loginPause.Cancel();
  if (HasLocalUserData() && VXLanguageHelper::IsLocaleEnabled(_userData->GetLocale()))
    Login(GetUserId(), _userData->GetLocale());
  else
    DeviceLogin();
}

Promise<GetUsersByDeviceResponse> VexmoUserMethods::GetUsersByDevice() {
  return AsThisDevice([this](const DeviceIdentity& device) { return _requests->GetUsersByDevice(device); })
      .Catch(LogAs("GetUsersByDevice"));
}

void VexmoUserMethods::DeviceLogin() {
  GetUsersByDevice()
      .Then(this,
            [this](const GetUsersByDeviceResponse& answer) {
              _deviceUsers = answer.Users.Items();
              if (_deviceUsers.empty()) return RequireUserRegistration();
              const SessionUser& first = _deviceUsers.front();
              const std::string locale = first.locale.value_or("");
              if (!_isLoggedOut && _deviceUsers.size() == 1 && VXLanguageHelper::IsLocaleEnabled(locale))
                Login(first.userId, locale);
              else
                TriggerShowAccountPicker(_deviceUsers);
            })
      .Catch(LogAs("DeviceLogin"));
}

void VexmoUserMethods::RequireUserRegistration() {
  RegistrationRequired = true;
  TryRaiseOnRegistrationRequired();
}

void VexmoUserMethods::Login(int64_t userId, const std::string& locale) {
  _isLoggedOut = false;
  OnLoginStarted();
  AsThisDevice([=, this](const DeviceIdentity& device) { return _requests->LoginUserByDevice(userId, device, locale); })
      .Then(this,
            [this](const VexmoSessionUser& user) {
              _loginPause.Cancel();
              _userData->SetUser(user);
              _inventoryData->Set(user.inventory.Items());
              VXLanguageHelper::SetLocale(user.locale.value_or(""));
              FinishLogin(user);
            })
      .Catch(this, [=, this](const std::exception& error) { HandleLoginError(error, userId, locale); });
}

void VexmoUserMethods::FinishLogin(const VexmoSessionUser& user) {
  OnLoginSuccess(LoginResult::Corvel(user.userId, user.session.value_or("")));
}

void VexmoUserMethods::HandleLoginError(const std::exception& error, int64_t userId, const std::string& locale) {
  LogAs("Login")(error);
  OnLoginError(error);
  const auto* failure = dynamic_cast<const ServerErrorException*>(&error);
  if (!failure) return;
  const std::string& message = failure->Error.ServerMessage;
  if (message == ServerError::UnknownUsername || message == ServerError::UserNotFound ||
      message == ServerError::WrongPassword)
    _userData->Set(VexmoUserData());
  Log::Error("[VXUserMethods] serverErrorMessage:{}", message);
  if (!OnLoginError.IsEmpty()) return;  // whoever listens deals with it
  if (message == ServerError::ForceUpgrade) return;
  if (message == ServerError::InternalError)  // which says nothing about the account
    return _loginPause.CallLater({this, [=, this] { Login(userId, locale); }});
  LeaveAccount(*failure, userId);
}

void VexmoUserMethods::LeaveAccount(const ServerErrorException& failure, int64_t userId) {
  if (failure.Error.ServerMessage == PLAYER_BANNED) {
    Log::Error("[VXUserMethods] player banned, will go to login view");
    Scenes::Load("LogoutScene");
    return;
  }
  CrashReporter& reporter = CrashReporter::Get();
  reporter.Log(fmt::format("user-info: userId: {}; deviceId: {}", userId, platform::Device::Get().Id()));
  reporter.Log("login-error: " + failure.Error.ServerMessage);
  reporter.Report(std::make_exception_ptr(std::runtime_error("Login error, logging out")));
  LogOutUnasked(ReasonOf(failure));
}

void VexmoUserMethods::LoginWithPassword(const std::string& username, const std::string& password) {
  OnLoginStarted();
  _requests->Login(username, password, VXLanguageHelper::GetCurrentLocale())
      .Then(this,
            [this](const VexmoSessionUser& user) {
              ForgetUnsentPassword(user.userId);
              _userData->SetUser(user);
              _inventoryData->Set(user.inventory.Items());  // or what the player owns would be for sale again
              FinishLogin(user);
            })
      .Catch(this, [this](const std::exception& error) {
        LogAs("LoginWithPassword")(error);
        OnLoginError(error);
      });
}

// The one that has just opened the account is newer than one that still waits here.
void VexmoUserMethods::ForgetUnsentPassword(int64_t userId) {
  connector::PersistedRequests stored({std::shared_ptr<void>(), &Persistence()});  // which stays the hub's
  for (auto& [name, request] : stored.Read(userId))
    if (request.uri == RequestVexmoUpdateUser::Attribute.uri) {
      request.data.Set("password", nullptr);
      stored.Replace(name, request);
    }
}

void VexmoUserMethods::CreateUser(const std::string& username, const std::string& password, const std::string& email) {
  AsThisDevice([=, this](const DeviceIdentity& device) {
    return _requests->CreateUser(device, {username, password, email}, VXLanguageHelper::GetCurrentLocale());
  })
      .Then(this,
            [this](const VexmoSessionUser& user) {
              Utils::Log(Tag, "Creating user");
              _userData->SetUser(user);
              Login(user.userId, user.locale.value_or(""));
              TriggerOnUserCreated(user);
            })
      .Catch(this, [this](const std::exception& error) {
        LogAs("CreateUser")(error);
        TriggerOnCreateUserFailed(error);
      });
}

void VexmoUserMethods::RequestAutoRegister(bool termsAlreadyAccepted) {
  if (termsAlreadyAccepted) {
    Utils::Log(Tag, "VX Auto Register, terms of service already accepted.");
    return Register();
  }
  auto* terms = services::Seam<TermsOfService>::Get();
  if (!terms) return Log::Error("[VXUserMethods] there are no terms of service to accept");
  terms->Open(services::CurrentCentreLanguage(), {this, [this](bool) {
                                                    Utils::Log(Tag, "VX Auto Register, has accepted terms of service.");
                                                    Register();
                                                  }});
}

void VexmoUserMethods::Register() {
  OnLoginStarted();
  AsThisDevice([this](const DeviceIdentity& device) {
    return _requests->AutoRegister(device, VXLanguageHelper::GetCurrentLocale());
  })
      .Then(this,
            [this](const VexmoSessionUser& user) {
              Utils::Log(Tag, fmt::format("Saving auto register player with userID: {}", user.userId));
              _userData->Set(VexmoUserData());
              Login(user.userId, user.locale.value_or(""));
            })
      .Catch(LogAs("RequestAutoRegister"));
}

Promise<VexmoUser> VexmoUserMethods::UpdateUser(const std::string& username, const std::string& email,
                                                const std::string& password) {
  RequestVexmoUpdateUser changes;
  changes.username = username;
  changes.email = email;
  changes.password = password;
  return SendUpdate(std::move(changes));
}

Promise<VexmoUser> VexmoUserMethods::UpdateUser() {
  RequestVexmoUpdateUser changes;
  // The server takes a new link to the social network only with its proof.
  if (!_userData->GetFacebookId().value_or("").empty())
    changes.facebookAccessToken = platform::SocialNetwork::Get().AccessToken();
  return SendUpdate(std::move(changes));
}

Promise<VexmoUser> VexmoUserMethods::SendUpdate(RequestVexmoUpdateUser changes) {
  // Only what is new: another device of the player's may have changed the rest. The login tells the language, which may
  // be another by the time that this is sent.
  if (changes.username == _userData->GetUsername()) changes.username.reset();
  if (changes.email == _userData->GetEmail()) changes.email.reset();
  changes.facebookId = _userData->GetFacebookId();
  changes.avatarCode = _userData->GetAvatarCode();
  return Follow(changes, _requests->UpdateUser(changes));
}

Promise<VexmoUser> VexmoUserMethods::Follow(const RequestVexmoUpdateUser& changes, const Promise<VexmoUser>& answer) {
  const auto renaming = _userData->BeginRenaming(changes.username, changes.email);
  return answer.Finally(this, [this, renaming] { _userData->EndRenaming(renaming); })
      .Then(this,
            [this](const VexmoUser& user) {
              _userData->SetUser(user);
              WearKeptLook(PublicState());
              TriggerOnUserUpdated(_userData->Get());
            })
      .Catch(LogAs("UpdateUser"));
}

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
  return _requests->RequestFacebookDisconnect()
      .Then(this, [this](const Response&) { _userData->SetFacebookId(std::nullopt); })
      .Catch(LogAs("DisconnectFacebook"));
}

Promise<std::vector<VexmoUser>> VexmoUserMethods::GetUsersByFacebookId(const std::vector<std::string>& facebookIds) {
  return _requests->GetUsersByFacebookId(facebookIds, VXLanguageHelper::GetCurrentLocale())
      .Then([](const VexmoUserListResponse& answer) { return answer.Users.Items(); });
}

Promise<SessionUser> VexmoUserMethods::RequestRegisterPushId(const std::string& token) {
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
  for (const auto& [changes, answer] : _requests->UpdatesLeftByEarlierRun())
    Follow(changes, answer).Catch(this, [](const std::exception& error) {
      ui::ShowNoticeInGame(ExplainRefusal(error));
    });
  QueueExecutor().UnsubscribeFromRequests<RequestSettings>({this, &VexmoUserMethods::OnSettings});
  QueueExecutor().ListenToRequests<RequestSettings>({this, &VexmoUserMethods::OnSettings});
}

void VexmoUserMethods::OnSettings(const connector::Settings&) { StartRoutine(MigrateStatistics(*this)); }

void VexmoUserMethods::OnLogout(bool) {
  StopRoutines();
  _loginPause.Cancel();
  _userData->ClearMemoryAndFile();
  _isLoggedOut = true;
  OnLoggedOut();
  OnLogoutCompleted();
}

const Register<VexmoUserMethods> registered;

}  // namespace vexmo::account
