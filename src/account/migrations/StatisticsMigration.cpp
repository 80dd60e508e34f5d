/*
 * Asks the server to move this user's statistics, with a pause between attempts until one
 * succeeds. The routine waits for the private document to be merged, checks the last attempt noted
 * there, notes the new one and sends the request; success replaces the date with a done mark.
 */
#include "account/migrations/StatisticsMigration.h"

#include "account/VexmoUserMethods.h"
#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"
#include "services/time/CommonHelper.h"

namespace vexmo::account {

namespace {

struct MigrationConfig {
  int MinutesBetweenMigrationAttempt = 1440;

  static constexpr auto Fields() {
    return FieldTable(Field("MinutesBetweenMigrationAttempt", &MigrationConfig::MinutesBetweenMigrationAttempt));
  }
};

}  // namespace

Routine MigrateStatistics(VexmoUserMethods& user) {
  auto* states = backend::FindModule<VexmoUserStateMethods>();
  if (!states) co_return;
  auto& document = states->PrivateClientOnlyReadWriteTypeData();
  Until isMerged([&document] { return document.IsMergedAndValidated(); });
  co_await isMerged;

  const int64_t lastAttempt = document.UserDataState().lastMigrationAttempt;
  const DateTime now = services::CommonHelper::GetCurrentServerTime();
  const int pause = backend::ClientProperty<MigrationConfig>("ClassicGameConfig").MinutesBetweenMigrationAttempt;
  // The mark is tested first because -1 is no date to unpack. With a pause of 1440, exactly 1440
  // minutes still waits.
  if (lastAttempt == UserDataState::MigrationDone || (now - DateTime::FromPacked(lastAttempt)).TotalMinutes() <= pause)
    co_return;
  const auto keep = [&document](int64_t attempt) {
    document.UserDataState().lastMigrationAttempt = attempt;
    document.Save(true);
  };
  // Saved before the call, so a failed one also starts the pause.
  keep(now.Packed());
  user.RequestMigrationToNewEngine()
      .Then(&user, [keep](const Response&) { keep(UserDataState::MigrationDone); })
      .Catch([](const std::exception&) { Log::Error("Migration call failed"); });
}

}  // namespace vexmo::account
