#pragma once

#include "ui/widgets/buttons/TintedTextButton.h"

namespace vexmo::economy {

// Offers the next round without an advertisement, for coins: the template of this name.
class RemoveAdsWithCoinsButton : public ui::TintedTextButton, public ClickHandler {
 public:
  Event<> OnTapped;  // also while it is greyed out, which is the way to more coins

  void SetInteractable(bool isInteractable) override;
  void UpdateState();  // greyed out unless the player can pay

  void Awake() override { ShowPrice(); }
  void OnPointerClick(const PointerEvent&) override { OnTapped(); }

  static constexpr auto Fields() {
    using B = RemoveAdsWithCoinsButton;
    return ExtendFields<TintedTextButton>(Field("priceText", &B::_priceText), Field("noAdsIcon", &B::_noAdsIcon),
                                          Field("coinContainer", &B::_coinContainer),
                                          Field("coinContainerSpriteActive", &B::_coinContainerSpriteActive),
                                          Field("coinContainerSpriteInactive", &B::_coinContainerSpriteInactive),
                                          Field("noAdsIconSpriteActive", &B::_noAdsIconSpriteActive),
                                          Field("noAdsIconSpriteInactive", &B::_noAdsIconSpriteInactive));
  }

 private:
  void ShowPrice();

  Ref<Text> _priceText;
  Ref<Image> _noAdsIcon, _coinContainer;
  SpriteRef _coinContainerSpriteActive, _coinContainerSpriteInactive;
  SpriteRef _noAdsIconSpriteActive, _noAdsIconSpriteInactive;
};

}  // namespace vexmo::economy
