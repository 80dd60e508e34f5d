#pragma once

#include "account/ServerErrorException.h"
#include "account/VexmoUserData.h"
#include "account/VexmoUserRequests.h"
#include "backend/account/UserRequests.h"
#include "backend/commerce/InventoryPersistedData.h"
#include "connector/records/Settings.h"
#include "engine/core/GrowingPause.h"

namespace vexmo::account {

// The player's account: logs in, registers, updates, logs out. Whoever shows the login screens listens to the events.
// While nobody does, a stored account logs in silently, and one that can't goes through the scene "LogoutScene".
class VexmoUserMethods : public backend::UserRequests, public backend::IUserMethods {
 public:
  static constexpr std::string_view PLAYER_BANNED = "Player banned";

  Event<> OnLoginStarted;
  Event<const std::vector<connector::SessionUser>&> ShowAccountPicker;  // several accounts play on this device
  Event<const VexmoSessionUser&> OnUserCreated;
  Event<const std::exception&> OnCreateUserFailed;
  Event<const VexmoUserData&> OnUserUpdated;
  Event<> OnLogoutStarted, OnLogoutCompleted;

  // With the stored account, else by the accounts of this device.
  void LoginOrRegister() override;
  void DeviceLogin();
  void Login(int64_t userId, const std::string& locale);
  void LoginWithPassword(const std::string& username, const std::string& password);
  void CreateUser(const std::string& username, const std::string& password, const std::string& email);
  void RequestAutoRegister(bool termsAlreadyAccepted);  // a guest
  Promise<GetUsersByDeviceResponse> GetUsersByDevice();
  void RequireUserRegistration();
  void TriggerShowAccountPicker(const std::vector<connector::SessionUser>& accounts) { ShowAccountPicker(accounts); }
  void TriggerOnUserCreated(const VexmoSessionUser& user) { OnUserCreated(user); }
  void TriggerOnCreateUserFailed(const std::exception& failure) { OnCreateUserFailed(failure); }

  bool IsLoggedOut() const { return _isLoggedOut; }  // by the player, until the next login
  const std::vector<connector::SessionUser>& DeviceUsers() const { return _deviceUsers; }
  VexmoPersistedUserData& UserData() const { return *_userData; }
  backend::InventoryPersistedData& InventoryData() const { return *_inventoryData; }
  bool HasLocalUserData() const override { return GetUserId() != 0; }
  int64_t GetUserId() const override { return _userData->GetUserId(); }
  std::string GetSession() const { return _userData->GetSession(); }
  std::string GetPushToken() const override { return _userData->GetToken(); }

  // A new name and address show at once, and the old ones again when the server refuses.
  Promise<VexmoUser> UpdateUser(const std::string& username, const std::string& email, const std::string& password);
  Promise<VexmoUser> UpdateUser();  // as it is stored
  Promise<VexmoUser> ForgotPassword(const std::string& email);
  Promise<Response> DisconnectFacebook();
  Promise<std::vector<VexmoUser>> GetUsersByFacebookId(const std::vector<std::string>& facebookIds);
  Promise<connector::SessionUser> RequestRegisterPushId(const std::string& token) override;
  Promise<> RequestUnregisterPushId(const std::string& token) override;
  Promise<connector::UserList> RequestReadUsers(const std::vector<std::string>& userIds) override;
  Promise<Response> RequestReportQuestion(const QuestionReport& report);
  Promise<Response> ReportUser(const std::string& description, int64_t reportedUserId,
                               const connector::ReportContext& context);
  Promise<Response> RequestMigrationToNewEngine();
  void TriggerOnUserUpdated(const std::shared_ptr<const VexmoUserData>& userData);
  void LogoutStarted() { OnLogoutStarted(); }

  void Init(const backend::VantorMethodsParams& params) override;
  void OnLogin(const backend::LoginResult& result) override;
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() {
    return FieldTable(Field("userData", &VexmoUserMethods::_userData),
                      Field("inventoryData", &VexmoUserMethods::_inventoryData));
  }

 private:
  static std::function<void(const std::exception&)> LogAs(const char* operation);

  void FinishLogin(const VexmoSessionUser& user);
  void HandleLoginError(const std::exception& error, int64_t userId, const std::string& locale);
  void LeaveAccount(const ServerErrorException& failure, int64_t userId);
  void Register();
  template <class Ask>
  auto AsThisDevice(Ask ask);

  Promise<VexmoUser> SendUpdate(RequestVexmoUpdateUser changes);
  Promise<VexmoUser> Follow(const RequestVexmoUpdateUser& changes, const Promise<VexmoUser>& answer);
  void ForgetUnsentPassword(int64_t userId);
  void OnSettings(const connector::Settings&);

  Ref<VexmoPersistedUserData> _userData;
  Ref<backend::InventoryPersistedData> _inventoryData;
  std::unique_ptr<VexmoUserRequests> _requests;
  std::vector<connector::SessionUser> _deviceUsers;
  bool _isLoggedOut = false;
  GrowingPause _loginPause;
};

}  // namespace vexmo::account
