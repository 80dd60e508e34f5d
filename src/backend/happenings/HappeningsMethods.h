#pragma once

#include "backend/CacheManager.h"
#include "backend/VantorMethods.h"
#include "backend/happenings/HappeningData.h"

namespace vexmo::backend {

class HappeningsPersistedData : public VantorPersistedData<std::vector<HappeningData>> {
 public:
  using VantorPersistedData::Set;
  void Set(const connector::HappeningsResponses& response) { Set(ToHappeningsList(response)); }
};

// What is on the server's calendar. Features ask as often as they like: most answers come from the device.
class HappeningsMethods : public VantorMethods {
 public:
  // A list that was due to be fetched again has come.
  Event<const std::vector<HappeningData>&> OnUpdated;

  // From today on.
  Promise<std::vector<HappeningData>> RequestListHappenings();
  Promise<std::vector<HappeningData>> RequestListHappenings(DateTime searchStart, TimeSpan searchDuration,
                                                            bool forceRefresh);
  HappeningsPersistedData& PersistedData() const { return *_happeningsPersistedData; }

  void OnLogin(const LoginResult&) override { TryRefreshData(); }
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() {
    using M = HappeningsMethods;
    return FieldTable(Field("searchDurationInDays", &M::_searchDurationInDays),
                      Field("refreshIntervalSeconds", &M::_refreshIntervalSeconds),
                      Field("happeningsPersistedData", &M::_happeningsPersistedData));
  }

 protected:
  void TryRefreshData() override;

 private:
  Promise<std::vector<HappeningData>> ListHappenings(DateTime searchStart, TimeSpan searchDuration);

  double _searchDurationInDays = 2;
  double _refreshIntervalSeconds = 20;
  Ref<HappeningsPersistedData> _happeningsPersistedData;
  DateTime _searchStart;
  CacheManager<std::vector<HappeningData>> _cacheManager{"Happenings"};
};

}  // namespace vexmo::backend
