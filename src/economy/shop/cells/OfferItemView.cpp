#include "economy/shop/cells/OfferItemView.h"

namespace vexmo::economy {

void OfferItemView::Initialize(const BundleProductConfig& config, int64_t amount) {
  _icon->Show(config.Icon, config.IconScale, config.UseShineEffect);
  _amount->Content = std::to_string(amount);
}

const Register<OfferItemView> registered;

}  // namespace vexmo::economy
