#include "economy/RemoveAdsWithCoinsButton.h"

#include "economy/AdsFreeWithCoinsHandler.h"

namespace vexmo::economy {

void RemoveAdsWithCoinsButton::ShowPrice() {
  if (AdsFreeWithCoinsHandler::IsEnabled()) _priceText->Content = std::to_string(AdsFreeWithCoinsHandler::GetCost());
}

void RemoveAdsWithCoinsButton::SetInteractable(bool isInteractable) {
  _noAdsIcon->SetSprite(isInteractable ? _noAdsIconSpriteActive : _noAdsIconSpriteInactive);
  _coinContainer->SetSprite(isInteractable ? _coinContainerSpriteActive : _coinContainerSpriteInactive);
  TintedTextButton::SetInteractable(isInteractable);
}

// The price again, since a kept view may have been made while the offer was off.
void RemoveAdsWithCoinsButton::UpdateState() {
  ShowPrice();
  SetInteractable(AdsFreeWithCoinsHandler::CanAfford());
}

const Register<RemoveAdsWithCoinsButton> registered;

}  // namespace vexmo::economy
