/*
 * Spreads a cell's products over a fixed row of places, with one template serving the large,
 * medium and base rows.
 */
#include "economy/shop/cells/CellViewShopBaseItem.h"
#include "ui/lists/CellView.h"

namespace vexmo::economy {

namespace {

// As many places as its file has; those without a product stay empty.
template <class Data>
class ProductRow : public ui::CellView<Data> {
 public:
  void Init() override {
    const auto& products = this->_data->CellData;
    for (size_t i = 0; i < _items.size(); ++i) {
      _items[i]->SetActive(i < products.size());
      // With three places and two products the third is switched off and keeps its old data;
      // products beyond the last place aren't shown.
      if (i < products.size()) _items[i]->SetData(products[i]);
    }
  }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("items", &ProductRow::_items)); }

 private:
  std::vector<Ref<CellViewShopBaseItem>> _items;
};

}  // namespace

// Names and types match by position, so both lists must keep the same order.
const Register<ProductRow<ShopLargeItemCellData>, ProductRow<ShopMediumItemCellData>,
               ProductRow<ShopBaseItemRowCellData>>
    registered({"CellViewShopLargeItem", "CellViewShopMediumItem", "CellViewShopBaseItemRow"});

}  // namespace vexmo::economy
