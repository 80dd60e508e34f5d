#pragma once

#include "connector/FilePersistence.h"
#include "privacy/consent/PrivacyManager.h"

namespace vexmo::privacy {

// Asks for the removal of the player's data, and counts the days in which it can be taken back.
class RemoveDataModel {
 public:
  static constexpr int GraceDays = 14;

  explicit RemoveDataModel(IPrivacyManager& privacyManager);

  void RequestDataRemoval(const std::string& email, const IPrivacyManager::Receiver& receiver);  // empty for no mail
  void CancelDataRemoval(const IPrivacyManager::Receiver& receiver);
  void UpdateDataRemovalProcessingTime(int64_t createdEpochMilliseconds);
  DateTime GetDataRemovalProcessingTime();
  int GetNumberOfDaysRemaining();  // a begun one counts

 private:
  IPrivacyManager& _privacyManager;
  connector::FilePersistence _store;
};

}  // namespace vexmo::privacy
