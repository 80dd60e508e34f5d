/*
 * Shows one item in an offer, in a view which the offer's cell makes from a template. Initialize
 * sets icon and amount but not colours, so an item whose offer has no readable font colours keeps
 * the gradient from the template.
 */
#pragma once

#include "economy/shop/cells/ProductIcon.h"
#include "economy/store/ProductConfig.h"
#include "engine/canvas/Text.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::economy {

// So many of one thing in an offer.
class OfferItemView : public Component {
 public:
  void Initialize(const BundleProductConfig& config, int64_t amount);
  void SetTextGradientColor(const Colour& top, const Colour& bottom) { _gradient->SetGradientColors(top, bottom); }

  static constexpr auto Fields() {
    using V = OfferItemView;
    return FieldTable(Field("icon", &V::_icon), Field("amount", &V::_amount), Field("gradient", &V::_gradient));
  }

 private:
  Ref<ProductIcon> _icon;
  Ref<Text> _amount;
  Ref<ui::UIGradient> _gradient;
};

}  // namespace vexmo::economy
