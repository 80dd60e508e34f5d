/*
 * Adds the player's actions to the record of each interval open at the current server time, then
 * saves the document. Initialize makes an object the current one, reads the intervals and follows
 * settings updates; Dispose undoes this. A tracking call picks the open records, changes them and
 * ends in Save, which decides between storing and pushing.
 */
#include "tracking/counters/VXStatsService.h"

#include <execinfo.h>

#include "backend/HubModules.h"
#include "services/time/CommonHelper.h"
#include "tracking/CrashReportModule.h"
#include "ui/system/UISystem.h"

namespace vexmo::tracking {

namespace {

struct Services {
  Ref<VXStatsService> current;
  VXStatsService idle;  // it has no document
};

std::string StackTrace() {
  std::array<void*, 32> frames;
  const int count = backtrace(frames.data(), frames.size());
  // backtrace_symbols returns one allocated block for all the lines, so a single free releases it.
  // It is null when the allocation fails, and the trace is then empty.
  const std::unique_ptr<char*, decltype(&free)> lines(backtrace_symbols(frames.data(), count), &free);
  return lines ? fmt::to_string(fmt::join(lines.get(), lines.get() + count, "\n")) : "";
}

void ReportMissingKey(std::string_view label) {
  CrashReportModule::Log(StackTrace());
  const ui::UISystem* views = ui::UISystem::Instance();
  CrashReportModule::LogError(
      fmt::format("[VXStatsService] Null tracking key for {} at {}", label, views ? views->GetCurrentTag() : ""));
}

}  // namespace

VXStatsService& VXStatsService::Instance() {
  Services& services = ProcessWide<Services>();
  return services.current ? *services.current : services.idle;
}

Routine VXStatsService::Initialize() {
  ProcessWide<Services>().current = this;
  ReadConfig();
  if (auto* common = backend::FindModule<backend::CommonMethods>())
    common->OnSettingsUpdated.Add({this, &VXStatsService::OnSettingsUpdated});
  Resolve();
  co_return;
}

void VXStatsService::Dispose() {
  if (auto* common = backend::FindModule<backend::CommonMethods>())
    common->OnSettingsUpdated.Remove({this, &VXStatsService::OnSettingsUpdated});
  _config = {};
  // From here on Instance falls back to the idle service, so callers need no check for a logout.
  ProcessWide<Services>().current = nullptr;
}

void VXStatsService::ReadConfig() { _config = backend::ClientProperty<StatsServiceConfig>(_configKey); }

std::vector<account::ClientStats*> VXStatsService::ActiveRecords() {
  const DateTime now = services::CommonHelper::GetCurrentServerTime();
  std::vector<Stats*> records;
  // The names bind by position, so swapping the two times in the struct would still compile and
  // turn each interval around.
  for (const auto& [id, start, end] : _config.Intervals)
    if (start <= now && now <= end) records.push_back(&_userState->Stats()[id]);
  return records;
}

void VXStatsService::Count(Stats::Counts Stats::*counts, const std::string& key, std::string_view label, Saving saving,
                           int amount) {
  // The idle service stops here, before ActiveRecords would dereference the document.
  if (!_userState) return;
  const std::vector<Stats*> records = ActiveRecords();
  for (Stats* record : records) {
    // An empty key adds nothing and is reported once for each open interval.
    if (key.empty())
      ReportMissingKey(label);
    else
      (record->*counts)[key] += amount;
  }
  Save(!records.empty(), saving);
}

void VXStatsService::TrackFriends() {
  if (!_userState) return;
  const std::vector<Stats*> records = ActiveRecords();
  for (Stats* record : records) ++record->Friends;
  Save(!records.empty(), Saving::WithServer);
}

// What other documents have for the server goes along with it.
void VXStatsService::Save(bool hasCounted, Saving saving) {
  // hasCounted is false when no interval was open: the document is then left alone, but a
  // server-bound call still pushes.
  if (hasCounted) return _userState->Save(saving == Saving::WithServer);
  if (saving == Saving::WithServer) account::PushPendingStates();
}

const Register<VXStatsService> registered;

}  // namespace vexmo::tracking
