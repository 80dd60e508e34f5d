/*
 * Sends removal requests through IPrivacyManager and keeps in a store the moment when the grace
 * period ends. A new request sets that moment from the server's clock, and a cancellation removes
 * it. The remaining days are worked out from it on demand, against the server's clock again and
 * not the device's.
 */
#include "privacy/data/RemoveDataModel.h"

#include "engine/core/Clock.h"
#include "engine/data/Folders.h"
#include "services/time/CommonHelper.h"

namespace vexmo::privacy {

namespace {
constexpr const char* ProcessingTimeKey = "DataRemovalProcessingTime";
}

RemoveDataModel::RemoveDataModel(IPrivacyManager& privacyManager)
    : _privacyManager(privacyManager), _store(Folders::Data() / "ZEPH Center") {}

void RemoveDataModel::RequestDataRemoval(const std::string& email, const IPrivacyManager::Receiver& receiver) {
  _privacyManager.RequestDataRemoval(receiver, email);
  UpdateDataRemovalProcessingTime(services::CommonHelper::GetCurrentServerTime().EpochMilliseconds());
}

void RemoveDataModel::CancelDataRemoval(const IPrivacyManager::Receiver& receiver) {
  _privacyManager.CancelDataRemoval(receiver);
  _store.Remove(ProcessingTimeKey);
}

void RemoveDataModel::UpdateDataRemovalProcessingTime(int64_t createdEpochMilliseconds) {
  // Stores the end of the period, not its start: a removal created on the 1st is kept as the 15th.
  _store.Put(ProcessingTimeKey, DateTime::FromEpochMilliseconds(createdEpochMilliseconds).AddDays(GraceDays));
}

DateTime RemoveDataModel::GetDataRemovalProcessingTime() {
  // With nothing stored, the full period is assumed to start now.
  return _store.Get(ProcessingTimeKey, services::CommonHelper::GetCurrentServerTime().AddDays(GraceDays));
}

int RemoveDataModel::GetNumberOfDaysRemaining() {
  const int64_t seconds = GetDataRemovalProcessingTime().EpochMilliseconds() / 1000 -
                          services::CommonHelper::GetCurrentServerTime().EpochMilliseconds() / 1000;
  // Rounded up and held between 0 and 14: 90000 seconds left are about 1.04 days and give 2, while
  // a moment already past gives 0.
  return int(std::clamp<double>(std::ceil(double(seconds) / 86400), 0, GraceDays));
}

}  // namespace vexmo::privacy
