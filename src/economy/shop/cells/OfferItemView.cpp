/*
 * Fills in one item of an offer: the icon as its config describes it and the amount with digits
 * grouped.
 */
#include "economy/shop/cells/OfferItemView.h"

#include "engine/core/Culture.h"

namespace vexmo::economy {

void OfferItemView::Initialize(const BundleProductConfig& config, int64_t amount) {
  _icon->Show(config.Icon, config.IconScale, config.UseShineEffect);
  _amount->Content = Culture::Grouped(amount);
}

const Register<OfferItemView> registered;

}  // namespace vexmo::economy
