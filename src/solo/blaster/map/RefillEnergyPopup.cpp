#include "solo/blaster/map/RefillEnergyPopup.h"

#include "economy/currency/Buy.h"
#include "services/texts/Localisation.h"
#include "solo/blaster/BlasterModeService.h"

namespace vexmo::solo {

const RegisterComponent<RefillEnergyPopup> refillEnergyPopup("RefillEnergyPopup");

bool RefillEnergyPopupModel::IsStillTrue() const {
  auto& service = BlasterModeService::Instance();
  return !service.IsOpenEventOver() && service.GetCurrentFreeRetries() < RefillAmount;
}

void RefillEnergyPopup::Awake() {
  _buyButton->OnClick.Add({this, &RefillEnergyPopup::Buy});
  _closeButton->OnClick.Add({this, &RefillEnergyPopup::Close});
}

void RefillEnergyPopup::SetModel(const ui::ViewModelRef& model) {
  _model = ui::ModelAs<RefillEnergyPopupModel>(model);
  if (!_model) return;
  _costAmountText->Content = std::to_string(_model->RefillCost);
  _buyText->Content = fmt::format("{} {}", _model->RefillAmount, services::Localisation::Text("blaster_energy_name"));
}

void RefillEnergyPopup::Buy() {
  if (!_model) return;
  const auto refill = [this] {
    const auto model = std::exchange(_model, nullptr);
    auto& service = BlasterModeService::Instance();
    service.FreeTriesController().Add(std::max(model->RefillAmount - service.GetCurrentFreeRetries(), 0));
    Navigateback();
    model->OnPurchase();
  };
  economy::Buy({.Reason = economy::ChangeCoinBalanceData::ReasonBlasterRefillEnergy,
                .Price = _model->RefillCost,
                .Deliver = {this, refill},
                .IsStillOffered = {this, [this] { return _model->IsStillTrue(); }}});
}

void RefillEnergyPopup::Close() {
  const auto model = std::exchange(_model, nullptr);
  Navigateback();
  if (model) model->OnClose();
}

}  // namespace vexmo::solo
