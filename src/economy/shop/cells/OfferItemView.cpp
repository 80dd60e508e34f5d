#include "economy/shop/cells/OfferItemView.h"

namespace vexmo::economy {

const RegisterComponent<OfferItemView> offerItemView("OfferItemView");

void OfferItemView::Initialize(const BundleProductConfig& config, int64_t amount) {
  _icon->Show(config.Icon, config.IconScale, config.UseShineEffect);
  _amount->Content = std::to_string(amount);
}

}  // namespace vexmo::economy
