#pragma once

#include "ads/VideoButton.h"
#include "economy/currency/Buy.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::solo {

struct RefillEnergyPopupModel : ui::IViewModel {
  int RefillCost = 0;
  int RefillAmount = 0;  // the energy after the purchase
  int Energy = 0;        // before it, as shown
  Action<> OnPurchase, OnClose;

  bool IsStillTrue() const override;  // the energy grows back, and the next event begins with all of it
};

// Sells all of the energy, and gives one for a video.
class RefillEnergyPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& model) override;
  void Awake() override;

  static constexpr auto Fields() {
    using R = RefillEnergyPopup;
    return ExtendFields<UIViewController>(Field("costAmountText", &R::_costAmountText), Field("buyText", &R::_buyText),
                                          Field("buyButton", &R::_buyButton), Field("videoButton", &R::_videoButton),
                                          Field("closeButton", &R::_closeButton));
  }

 private:
  void Add(int energy);
  void Close();

  Ref<Text> _costAmountText, _buyText;
  Ref<ui::VXButton> _buyButton, _closeButton;
  Ref<ads::VideoButton> _videoButton;
  std::shared_ptr<RefillEnergyPopupModel> _model;  // none once the player has decided
  economy::Offer _refill;
};

}  // namespace vexmo::solo
