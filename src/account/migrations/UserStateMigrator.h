#pragma once

#include "account/migrations/AbstractMigrator.h"

namespace vexmo::account {

// Runs the steps between the client that last wrote the private document and this one.
class UserStateMigrator : public AbstractMigrator {
 public:
  void RunMigrations() override;

  static constexpr auto Fields() {
    return ExtendFields<AbstractMigrator>(Field("userStateMethods", &UserStateMigrator::_userStateMethods));
  }

 private:
  Ref<VexmoUserStateMethods> _userStateMethods;
};

}  // namespace vexmo::account
