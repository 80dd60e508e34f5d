#pragma once

#include "services/bus/CurrencyType.h"
#include "services/seams/Seam.h"

namespace vexmo::ui {

class Shop {
 public:
  virtual ~Shop() = default;
  // On the shelf of that currency.
  virtual void OpenShopPopup(services::CurrencyType type) = 0;
};

}  // namespace vexmo::ui
