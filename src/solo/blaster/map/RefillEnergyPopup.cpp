#include "solo/blaster/map/RefillEnergyPopup.h"

#include "services/texts/Localisation.h"
#include "solo/blaster/BlasterModeService.h"

namespace vexmo::solo {

bool RefillEnergyPopupModel::IsStillTrue() const {
  auto& service = BlasterModeService::Instance();
  return !service.IsOpenEventOver() && service.GetCurrentFreeRetries() <= Energy;
}

void RefillEnergyPopup::Awake() {
  _buyButton->OnClick.Add({this, [this] { economy::Buy(_refill); }});
  _closeButton->OnClick.Add({this, &RefillEnergyPopup::Close});
}

void RefillEnergyPopup::SetModel(const ui::ViewModelRef& model) {
  _model = ui::ModelAs<RefillEnergyPopupModel>(model);
  if (!_model) return;
  _refill = {.Reason = economy::ChangeCoinBalanceData::ReasonBlasterRefillEnergy,
             .Price = _model->RefillCost,
             .Deliver = {this, &RefillEnergyPopup::Refill},
             .IsStillOffered = {this, [this] { return _model && _model->IsStillTrue(); }}};
  _costAmountText->Content = std::to_string(_refill.Price);
  _buyText->Content = fmt::format("{} {}", _model->RefillAmount, services::Localisation::Text("blaster_energy_name"));
}

void RefillEnergyPopup::Refill() {
  const auto model = std::exchange(_model, nullptr);
  auto& service = BlasterModeService::Instance();
  service.FreeTriesController().Add(std::max(model->RefillAmount - service.GetCurrentFreeRetries(), 0));
  Navigateback();
  model->OnPurchase();
}

void RefillEnergyPopup::Close() {
  const auto model = std::exchange(_model, nullptr);
  Navigateback();
  if (model) model->OnClose();
}

const Register<RefillEnergyPopup> registered;

}  // namespace vexmo::solo
