#pragma once

#include "economy/shop/Catalogue.h"
#include "economy/store/StoreConfig.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::economy {

// One product, in a row of its own or beside others.
struct ShopBaseItemCellData {
  backend::ProductData Product;
  ProductLayoutData Layout;
  StoreProductType ProductType = StoreProductType::Standard;
};

struct ShopProductsCellData : ui::FixedCellData<400> {
  std::vector<ShopBaseItemCellData> CellData;
};
struct ShopLargeItemCellData : ShopProductsCellData {};    // one
struct ShopMediumItemCellData : ShopProductsCellData {};   // two at most
struct ShopBaseItemRowCellData : ShopProductsCellData {};  // three at most

struct ShopFreeTicketItemCellData : ui::FixedCellData<400> {
  ProductLayoutData Layout;
};

struct ShopTitleItemCellData : ui::FixedCellData<100> {
  std::string HeaderLocaKey;
};

struct ShopOfferLargeItemCellData : ui::FixedCellData<450> {
  backend::OfferData OfferData;
  economy::OfferLayoutData OfferLayoutData;
  OfferContents Contents;
};

}  // namespace vexmo::economy
