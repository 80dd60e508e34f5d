/*
 * Takes the server's purchase history over into the stored one, within a single UpdateData.
 */
#include "backend/commerce/PurchaseHistoryPersistedData.h"

namespace vexmo::backend {

void PurchaseHistoryData::Set(const connector::PurchaseHistory& purchaseHistory) {
  IsOrganicUser = purchaseHistory.IsOrganicUser;
  // The flag above is taken over in any case. Leaving before the clear keeps the old purchases;
  // otherwise the new list replaces them whole.
  if (!purchaseHistory.HasHistoricPurchases()) return;
  HistoricPurchases.clear();
  for (const auto& [productName, count] : *purchaseHistory.HistoricPurchases)
    HistoricPurchases.push_back({productName, count});
}

void PurchaseHistoryPersistedData::Set(const connector::PurchaseHistory& purchaseHistory) {
  UpdateData([&](PurchaseHistoryData& data) { data.Set(purchaseHistory); });
}

const Register<PurchaseHistoryPersistedData> registered;

}  // namespace vexmo::backend
