/*
 * Keeps on the device how often each product was bought, and whether the player is organic. A
 * record from the connector is merged in by PurchaseHistoryData, and the getters of the persisted
 * class read the result.
 */
#pragma once

#include "backend/PersistedData.h"
#include "connector/records/Purchases.h"

namespace vexmo::backend {

struct PurchaseData {
  std::string ProductName;
  int PurchaseCount = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("_productName", &PurchaseData::ProductName),
                      Field("_purchaseCount", &PurchaseData::PurchaseCount));
  }
};

struct PurchaseHistoryData {
  bool IsOrganicUser = false;  // nobody advertised the game to this player
  std::vector<PurchaseData> HistoricPurchases;

  bool HasHistoricPurchases() const { return !HistoricPurchases.empty(); }
  void Set(const connector::PurchaseHistory& purchaseHistory);  // purchases stay when it has none

  static constexpr auto Fields() {
    return FieldTable(Field("_isOrganicUser", &PurchaseHistoryData::IsOrganicUser),
                      Field("_historicPurchases", &PurchaseHistoryData::HistoricPurchases));
  }
};

class PurchaseHistoryPersistedData : public VantorPersistedData<PurchaseHistoryData> {
 public:
  // Also false when the data has just been created, so false alone doesn't prove that a history
  // has arrived.
  bool IsOrganicUser() { return GetOrCreateNew()->IsOrganicUser; }
  bool HasHistoricPurchases() { return GetOrCreateNew()->HasHistoricPurchases(); }
  // A copy, which later updates don't change.
  std::vector<PurchaseData> GetHistoricPurchases() { return GetOrCreateNew()->HistoricPurchases; }

  using VantorPersistedData::Set;
  // Stands beside the base's Set, which the using-declaration keeps from being hidden.
  void Set(const connector::PurchaseHistory& purchaseHistory);
};

}  // namespace vexmo::backend
