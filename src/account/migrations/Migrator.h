#pragma once

#include "account/migrations/MigrationStep.h"

namespace vexmo::account {

class AbstractMigrator : public DataAsset {
 public:
  virtual void RunMigrations() = 0;

  static constexpr auto Fields() { return FieldTable(Field("migrationSteps", &AbstractMigrator::_migrationSteps)); }

 protected:
  std::vector<Ref<AbstractMigrationStep>> _migrationSteps;
};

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
