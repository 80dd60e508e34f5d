#pragma once

#include <string>
#include <vector>

#include "connector/records/Login.h"
#include "connector/records/OtherUsers.h"
#include "engine/core/Promise.h"

namespace vexmo::backend {

enum class LoginType { Corvel, Facebook };

struct LoginResult {
  int64_t UserId = 0;
  std::string Session;
  LoginType Type = LoginType::Corvel;

  static LoginResult Corvel(int64_t userId, std::string session) { return {userId, std::move(session)}; }
  std::string ToString() const;  // without the session
};

// What the hub and the other modules need of the account module.
class IUserMethods {
 public:
  virtual ~IUserMethods() = default;

  virtual void LoginOrRegister() = 0;

  Event<const LoginResult&> OnLoginSuccess;
  Event<const std::exception&> OnLoginError;
  Event<> OnLoggedOut;
  // There are several accounts on this device.
  Event<const std::vector<connector::SessionUserAndWallet>&> OnUserSelectionRequired;

  // There is no account to log in with. Whoever starts listening too late is told at once.
  bool RegistrationRequired = false;
  void AddOnRegistrationRequired(const Action<>& listener);
  void RemoveOnRegistrationRequired(const Action<>& listener) { _onRegistrationRequired.Remove(listener); }
  void TryRaiseOnRegistrationRequired();

  virtual bool HasLocalUserData() const = 0;
  virtual int64_t GetUserId() const = 0;
  virtual std::string GetPushToken() const = 0;
  virtual Promise<connector::SessionUser> RequestRegisterPushId(const std::string& token) = 0;
  virtual Promise<> RequestUnregisterPushId(const std::string& token) = 0;
  virtual Promise<connector::UserList> RequestReadUsers(const std::vector<std::string>& userIds) = 0;

 private:
  Event<> _onRegistrationRequired;
};

}  // namespace vexmo::backend
