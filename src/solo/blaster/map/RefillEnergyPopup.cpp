/*
 * Turns a refill model into an offer for coins and a button for a video. SetModel stores the
 * offer, and the buy button wired in Awake passes it on. Both ways out empty _model first, which
 * also makes the offer count as lapsed.
 */
#include "solo/blaster/map/RefillEnergyPopup.h"

#include "services/texts/Localisation.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/popups/LifeShopPopup.h"

namespace vexmo::solo {

bool RefillEnergyPopupModel::IsStillTrue() const {
  auto& service = BlasterModeService::Instance();
  // With 2 shown, the offer lapses as soon as the service counts 3.
  return !service.IsOpenEventOver() && service.GetCurrentFreeRetries() <= Energy;
}

void RefillEnergyPopup::Awake() {
  // The handler reads _refill at the tap, so it sells what SetModel stored last.
  _buyButton->OnClick.Add({this, [this] { economy::Buy(_refill); }});
  _closeButton->OnClick.Add({this, &RefillEnergyPopup::Close});
}

void RefillEnergyPopup::SetModel(const ui::ViewModelRef& model) {
  _model = ui::ModelAs<RefillEnergyPopupModel>(model);
  if (!_model) return;
  const auto refill = [this] {
    // Counted at delivery and not when shown: a RefillAmount of 5 with 2 left adds 3, and a count
    // above 5 adds 0.
    Add(std::max(_model->RefillAmount - BlasterModeService::Instance().GetCurrentFreeRetries(), 0));
  };
  _refill = {.Reason = economy::ChangeCoinBalanceData::ReasonBlasterRefillEnergy,
             .Price = _model->RefillCost,
             .Deliver = {this, refill},
             .IsStillOffered = {this, [this] { return _model && _model->IsStillTrue(); }}};
  _costAmountText->Content = std::to_string(_refill.Price);
  _buyText->Content = fmt::format("{} {}", _model->RefillAmount, services::Localisation::Text("blaster_energy_name"));
  _videoButton->Init(LifeShopPopup::VideoPlacement, {this, [this] { Add(1); }}, _refill.IsStillOffered);
}

void RefillEnergyPopup::Add(int energy) {
  // The local pointer keeps the model alive for its callback after _model has been emptied.
  const auto model = std::exchange(_model, nullptr);
  BlasterModeService::Instance().FreeTriesController().Add(energy);
  Navigateback();
  model->OnPurchase();
}

void RefillEnergyPopup::Close() {
  const auto model = std::exchange(_model, nullptr);
  Navigateback();
  // There is no model if SetModel was given another type, or if the choice has already been made.
  if (model) model->OnClose();
}

const Register<RefillEnergyPopup> registered;

}  // namespace vexmo::solo
