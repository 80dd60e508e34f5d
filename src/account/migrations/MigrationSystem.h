/*
 * Declares the singleton that links logins to the migrators. The user methods tell when a player
 * comes or goes, the state methods when the state was updated.
 */
#pragma once

#include "account/VexmoUserMethods.h"
#include "account/migrations/AbstractMigrator.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::account {

// Migrates what is stored as soon as a login has brought the player's documents.
class MigrationSystem : public services::PersistentSingleton<MigrationSystem> {
 public:
  void Awake() override;

  static constexpr auto Fields() {
    return FieldTable(Field("userMethods", &MigrationSystem::_userMethods),
                      Field("migrators", &MigrationSystem::_migrators),
                      Field("userStateMethods", &MigrationSystem::_userStateMethods));
  }

 private:
  void OnLoginSuccess(const backend::LoginResult&);
  void OnLogoutCompleted();
  void RunMigrations();

  Ref<VexmoUserMethods> _userMethods;
  // Run in list order on each update after a login, not just the first, so a migrator must bear
  // repetition.
  std::vector<Ref<AbstractMigrator>> _migrators;
  Ref<VexmoUserStateMethods> _userStateMethods;
};

}  // namespace vexmo::account
