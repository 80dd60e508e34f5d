/*
 * Gives migrators a list of steps, exposed through the field table, while the derived class
 * decides selection and order.
 */
#pragma once

#include "account/migrations/AbstractMigrationStep.h"

namespace vexmo::account {

class AbstractMigrator : public DataAsset {
 public:
  virtual void RunMigrations() = 0;

  static constexpr auto Fields() { return FieldTable(Field("migrationSteps", &AbstractMigrator::_migrationSteps)); }

 protected:
  std::vector<Ref<AbstractMigrationStep>> _migrationSteps;
};

}  // namespace vexmo::account
