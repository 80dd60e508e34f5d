#pragma once

#include "backend/commerce/CommerceData.h"
#include "economy/currency/Buy.h"
#include "engine/canvas/Image.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::economy {

// Shows the price of a product and buys it.
class PurchaseButton : public ui::VXButton {
 public:
  using Product = backend::ProductData;

  Event<const Product&, bool> OnProductClicked;  // with whether the purchase started
  Event<const Product&> OnPurchaseSuccess;
  Event<const Product&, const std::exception&> OnPurchaseFailed;

  // For those who can't see its picture.
  static std::string SpokenName(const Product& product, const backend::OfferData* offer = nullptr);

  void Init(const Product& product, int amount, const backend::OfferData* offer = nullptr);
  void BlockInteraction(bool block);
  void BlockInteractionExternally(bool block) { _isInteractionBlockedExternally = block; }
  std::string GetProductId() const { return _product ? _product->Name : ""; }
  int GetProductAmount() const { return _productAmount; }

  static constexpr auto Fields() {
    using B = PurchaseButton;
    return ExtendFields<VXButton>(Field("price", &B::_price), Field("spinner", &B::_spinner),
                                  Field("coinIcon", &B::_coinIcon), Field("ticketIcon", &B::_ticketIcon));
  }

 private:
  bool IsStillOffered() const;
  void Buy();
  bool Purchase();
  void ShowState();
  void OnAnyPurchaseSuccess(const Product& product);
  void OnAnyPurchaseFail(const Product& product, const std::exception& error);

  Ref<GameObject> _price;  // the text with the icon of its currency
  Ref<GameObject> _spinner, _coinIcon, _ticketIcon;

  std::optional<Product> _product;
  int _productAmount = 1;
  std::optional<backend::OfferData> _offerData;
  Offer _offer;
  bool _isInteractionBlocked = false;  // its purchase runs
  bool _isInteractionBlockedExternally = false;
};

}  // namespace vexmo::economy
