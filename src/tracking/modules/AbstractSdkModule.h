#pragma once

#include <string_view>

#include "engine/objects/ComponentClass.h"

namespace vexmo::account {
class VexmoUserMethods;
}
namespace vexmo::backend {
struct LoginResult;
}

namespace vexmo::tracking {

// The base of what looks after an outside service. OnLogin comes once for each login, as soon as the service is
// available too.
class AbstractSdkModule : public Component {
 public:
  static constexpr int order = 100;

  void Start() override;

 protected:
  virtual void OnSdkAvailable() = 0;
  virtual void OnLogin() = 0;
  virtual void OnLogout() = 0;

  static account::VexmoUserMethods& UserMethods();
  static std::string Tagged(std::string_view moduleName, std::string_view text);  // a line for the log
  void Note(std::string_view text) const;

 private:
  void HandleAvailable();
  void HandleLoginSuccess(const backend::LoginResult&) { HandleLogin(); }
  void HandleLogin();
  void HandleLogout();

  bool _sdkAvailableCalled = false;
  bool _loginCalled = false;
};

}  // namespace vexmo::tracking
