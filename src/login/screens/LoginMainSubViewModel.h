#pragma once

#include "engine/core/Event.h"
#include "engine/core/Owner.h"
#include "ui/views/IViewModel.h"

namespace vexmo::login {

class LoginMain;

// What every login screen is shown with.
struct LoginMainSubViewModel : ui::IViewModel {
  Ref<LoginMain> Main;
  bool DisableBackButton = false;

  bool IsValid() const { return true; }
};

struct ForgotPasswordViewModel : LoginMainSubViewModel {
  Action<const std::string&> OnMailed;  // with the address that the new password went to
};

}  // namespace vexmo::login
