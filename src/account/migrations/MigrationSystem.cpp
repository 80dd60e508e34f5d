/*
 * Ties the migrators to state updates between login and logout: Awake subscribes to both events, a
 * login arms RunMigrations and a logout disarms it.
 */
#include "account/migrations/MigrationSystem.h"

namespace vexmo::account {

void MigrationSystem::Awake() {
  PersistentSingleton::Awake();
  if (!IsRegistered()) return;
  _userMethods->OnLoginSuccess.Add({this, &MigrationSystem::OnLoginSuccess});
  _userMethods->OnLogoutCompleted.Add({this, &MigrationSystem::OnLogoutCompleted});
}

void MigrationSystem::OnLoginSuccess(const backend::LoginResult&) {
  // Drops an earlier subscription first, so a second login without a logout does not run the
  // migrators twice per update.
  OnLogoutCompleted();
  _userStateMethods->UserStateUpdate.Add({this, &MigrationSystem::RunMigrations});
}

void MigrationSystem::OnLogoutCompleted() {
  _userStateMethods->UserStateUpdate.Remove({this, &MigrationSystem::RunMigrations});
}

void MigrationSystem::RunMigrations() {
  for (const auto& migrator : _migrators) migrator->RunMigrations();
}

const Register<MigrationSystem> registered;

}  // namespace vexmo::account
