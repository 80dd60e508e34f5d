#include "account/VexmoUserMethods.h"

#include "account/seams/TermsOfService.h"
#include "engine/objects/Scenes.h"
#include "platform/CrashReporter.h"
#include "platform/Device.h"
#include "services/language/VXLanguageHelper.h"

// Logging in and registering. What an account can do later stands in AccountUpdates.cpp.
namespace vexmo::account {

using backend::LoginResult;
using backend::Utils;
using connector::ServerError;
using connector::SessionUser;
using platform::CrashReporter;
using services::VXLanguageHelper;

namespace {

const RegisterAsset<VexmoUserMethods> registered("VexmoUserMethods");

constexpr std::string_view Tag = "VexmoUserMethods";

bool IsPlayable(const std::string& locale) {
  return VXLanguageHelper::IsLanguageEnabled(VXLanguageHelper::LocaleToVXLanguage(locale));
}

}  // namespace

std::function<void(const std::exception&)> VexmoUserMethods::LogAs(const char* operation) {
  return [operation](const std::exception& error) {
    Log::Error("[VXUserMethods] {} Exception:{}", operation, error.what());
  };
}

void VexmoUserMethods::Init(const backend::VantorMethodsParams& params) {
  UserRequests::Init(params);
  _requests = std::make_unique<VexmoUserRequests>(QueueExecutor());
}

template <class Ask>
auto VexmoUserMethods::AsThisDevice(Ask ask) {
  return Utils::GetAdvertisingId().Then(this, [ask = std::move(ask)](const std::string& advertisingId) {
    return ask(DeviceIdentity{platform::Device::Get().Id(), advertisingId});
  });
}

void VexmoUserMethods::LoginOrRegister() {
  if (HasLocalUserData() && IsPlayable(_userData->GetLocale()))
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
              if (answer.Users.Items().empty()) return RequireUserRegistration();
              _deviceUsers = answer.Users.Items();
              const SessionUser& first = _deviceUsers.front();
              const std::string locale = first.locale.value_or("");
              if (!_isLoggedOut && _deviceUsers.size() == 1 && IsPlayable(locale))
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
  if (message == ServerError::UnknownUsername || message == ServerError::WrongPassword) {
    _userData->Set(VexmoUserData());
    DeviceLogin();
  }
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
  } else {
    CrashReporter& reporter = CrashReporter::Get();
    reporter.Log(fmt::format("user-info: userId: {}; deviceId: {}", userId, platform::Device::Get().Id()));
    reporter.Log("login-error: " + failure.Error.ServerMessage);
    reporter.Report(std::make_exception_ptr(std::runtime_error("Login error, logging out")));
  }
  Scenes::Load("LogoutScene");
}

void VexmoUserMethods::LoginWithPassword(const std::string& username, const std::string& password) {
  OnLoginStarted();
  _requests->Login(username, password, VXLanguageHelper::GetCurrentLocale())
      .Then(this,
            [this](const VexmoSessionUser& user) {
              _userData->SetUser(user);
              FinishLogin(user);
            })
      .Catch(this, [this](const std::exception& error) {
        LogAs("LoginWithPassword")(error);
        OnLoginError(error);
      });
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
  terms->Open(ToZephCenterLanguage(VXLanguageHelper::GetCurrentLanguage()),
              {this, [this](bool) {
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

}  // namespace vexmo::account
