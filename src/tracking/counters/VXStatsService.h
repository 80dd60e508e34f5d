/*
 * Declares the service that keeps one set of counts per time interval, with the intervals taken
 * from a config that can change while it runs. The keyed tracking methods differ in the counter
 * map, the key and the way of saving, and hand these to Count. TrackFriends has no key and raises
 * a plain number in each open record.
 */
#pragma once

#include <map>
#include <string>

#include "account/state/PersistedState.h"
#include "services/container/AbstractService.h"

namespace vexmo::backend {
struct SettingsData;
}

namespace vexmo::tracking {

// Where one interval ends at the very moment the next one starts, that moment counts in both.
struct StatsTrackingInterval {
  std::string Id;
  DateTime StartTime, EndTime;  // both included

  static constexpr auto Fields() {
    using I = StatsTrackingInterval;
    return FieldTable(Field("Id", &I::Id), Field("StartTime", &I::StartTime), Field("EndTime", &I::EndTime));
  }
};

struct StatsServiceConfig {
  std::vector<StatsTrackingInterval> Intervals;

  static constexpr auto Fields() { return FieldTable(Field("Intervals", &StatsServiceConfig::Intervals)); }
};

// Counts what the player does, once for every interval of the server's that is open, in the statistics document.
//   VXStatsService::Instance().TrackGameStarted(TrackingParameters::GetGameType());
class VXStatsService : public services::AbstractService {
 public:
  static VXStatsService& Instance();  // while nobody is logged in, one that counts nothing

  // An empty key is a fault of the caller's, and is reported.
  void TrackGameStarted(const std::string& mode) { Count(&Stats::GameStarted, mode, "gs"); }
  void TrackGameEnded(const std::string& mode) { Count(&Stats::GameEnded, mode, "ge"); }
  void TrackGameTier1Started(const std::string& mode) { Count(&Stats::GameTier1Started, mode, "gt1s"); }
  void TrackGameTier1Ended(const std::string& mode) { Count(&Stats::GameTier1Ended, mode, "gt1e"); }
  void TrackGameTier2Started(const std::string& mode) { Count(&Stats::GameTier2Started, mode, "gt2s"); }
  void TrackGameTier2Ended(const std::string& mode) { Count(&Stats::GameTier2Ended, mode, "gt2e"); }
  // Saved without asking for a server push, as is TrackQCategoryWrong; a later call with
  // Saving::WithServer asks for one.
  void TrackQCategoryCorrect(const std::string& category) {
    Count(&Stats::QCategoryCorrect, category, "qcc", Saving::Local);
  }
  void TrackQCategoryWrong(const std::string& category) {
    Count(&Stats::QCategoryWrong, category, "qcw", Saving::Local);
  }
  void TrackQCategorySelected(const std::string& category) { Count(&Stats::QCategorySelected, category, "qcs"); }
  // The amount is added as given, so 50 raises the currency's count by 50 and a negative amount
  // lowers it.
  void TrackCurrencyCollected(const std::string& currency, int amount) {
    Count(&Stats::CurrencyCollected, currency, "cc", Saving::WithServer, amount);
  }
  void TrackFriends();

  static constexpr auto Fields() {
    return FieldTable(Field("userState", &VXStatsService::_userState), Field("configKey", &VXStatsService::_configKey));
  }

 protected:
  Routine Initialize() override;
  void Dispose() override;

 private:
  using Stats = account::ClientStats;
  enum class Saving { Local, WithServer };

  // counts picks the map inside a record, and key the entry within that map. label serves only the
  // report of an empty key.
  void Count(Stats::Counts Stats::*counts, const std::string& key, std::string_view label,
             Saving saving = Saving::WithServer, int amount = 1);
  std::vector<Stats*> ActiveRecords();
  void Save(bool hasCounted, Saving saving);
  void ReadConfig();
  // The new intervals replace the old ones whole, and the next tracking call goes by them.
  void OnSettingsUpdated(const backend::SettingsData&) { ReadConfig(); }

  // Empty in the idle service, which makes its tracking calls return at once.
  Ref<account::VexmoPersistedStatsUserState> _userState;
  std::string _configKey = "StatsServiceConfig";
  StatsServiceConfig _config;
};

}  // namespace vexmo::tracking
