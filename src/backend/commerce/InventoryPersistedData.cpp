/*
 * Merges the items that the server reports into the stored inventory. Each change runs inside
 * UpdateData, where the item's name decides whether an entry grows or a new one is made.
 */
#include "backend/commerce/InventoryPersistedData.h"

#include <algorithm>

namespace vexmo::backend {

// Takes the quantity from the argument, not from the item's own count: 3 owned and 2 added give 5.
void InventoryData::AddItem(const connector::Item& itemToAdd, int quantity) {
  const auto known = std::find_if(Items.begin(), Items.end(),
                                  [&](const InventoryItemData& each) { return each.Name == itemToAdd.name; });
  if (known != Items.end())
    known->Quantity += quantity;
  else
    Items.push_back({itemToAdd.name, quantity});
}

// Going through AddItem sums repeated names: 2 and 3 of one item become one entry of 5. An empty
// list empties the inventory.
void InventoryData::SetItems(const std::vector<connector::Item>& items) {
  ClearItems();
  for (const connector::Item& item : items) AddItem(item, item.count);
}

void InventoryPersistedData::Add(const connector::Item& item, int quantity) {
  UpdateData([&](InventoryData& data) { data.AddItem(item, quantity); });
}

void InventoryPersistedData::Set(const std::vector<connector::Item>& items) {
  UpdateData([&](InventoryData& data) { data.SetItems(items); });
}

const Register<InventoryPersistedData> registered;

}  // namespace vexmo::backend
