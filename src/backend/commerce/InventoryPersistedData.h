/*
 * Keeps the player's items as pairs of name and quantity in persisted data. InventoryData holds
 * the rules for merging, and InventoryPersistedData applies them to the stored copy.
 */
#pragma once

#include "backend/PersistedData.h"
#include "connector/records/Users.h"

namespace vexmo::backend {

struct InventoryItemData {
  std::string Name;
  int Quantity = 0;

  // The quoted keys name the fields, so a member can be renamed without touching them.
  static constexpr auto Fields() {
    return FieldTable(Field("_name", &InventoryItemData::Name), Field("_quantity", &InventoryItemData::Quantity));
  }
};

// What the player owns, each thing once with its number.
struct InventoryData {
  std::vector<InventoryItemData> Items;

  void AddItem(const connector::Item& itemToAdd, int quantity);
  void SetItems(const std::vector<connector::Item>& items);
  void ClearItems() { Items.clear(); }

  static constexpr auto Fields() { return FieldTable(Field("_items", &InventoryData::Items)); }
};

class InventoryPersistedData : public VantorPersistedData<InventoryData> {
 public:
  // A copy of the list: changing it leaves the inventory as it was.
  std::vector<InventoryItemData> GetItems() { return GetOrCreateNew()->Items; }
  void AddOne(const connector::Item& item) { Add(item, 1); }
  void Add(const connector::Item& item, int quantity);

  using VantorPersistedData::Set;
  // The using-declaration above keeps the base's Set visible, which this overload would otherwise
  // hide.
  void Set(const std::vector<connector::Item>& items);
};

}  // namespace vexmo::backend
