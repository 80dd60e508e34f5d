#pragma once

#include "economy/shop/cells/ProductIcon.h"
#include "economy/shop/cells/PurchaseButton.h"
#include "economy/shop/cells/ShopCellData.h"

namespace vexmo::economy {

// One product on its card.
class CellViewShopBaseItem : public Component {
 public:
  void SetData(const ShopBaseItemCellData& data);
  void Start() override;
  void SetActive(bool isActive) { _container->SetActive(isActive); }

  static constexpr auto Fields() {
    using I = CellViewShopBaseItem;
    return FieldTable(Field("container", &I::_container), Field("icon", &I::_icon), Field("amount", &I::_amount),
                      Field("button", &I::_button), Field("owned", &I::_owned));
  }

 private:
  void ShowOwnership();

  Ref<GameObject> _container;
  Ref<ProductIcon> _icon;
  Ref<Text> _amount;
  Ref<PurchaseButton> _button;
  Ref<GameObject> _owned;  // in place of the button, for what is sold once
  backend::ProductData _product;
};

}  // namespace vexmo::economy
