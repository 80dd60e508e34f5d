/*
 * Ties a rewarded video button to a model and answers that model once, as watched or as declined.
 * Both ways out take the model from the popup before closing it, so whichever comes first leaves
 * nothing for the other.
 */
#include "events/energy/GenericContinueAdPopup.h"

#include "ads/AdsService.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

void GenericContinueAdPopup::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<GenericContinueAdPopupModel>(viewModel);
  if (_model) _adButton->Init(_model->PlacementName, {this, &GenericContinueAdPopup::OnVideoWatched});
}

bool GenericContinueAdPopup::IsStillTrue() const {
  if (!_model) return true;
  const auto videos = ads::AdsService::Instance().RewardedVideo.GetState(_model->PlacementName);
  return videos != ads::AdUnitState::ReachedCap && _model->IsStillTrue();
}

void GenericContinueAdPopup::OnVideoWatched() {
  const auto model = std::exchange(_model, nullptr);
  if (!model) return;
  // The base class's version, since this one is not a refusal. The local pointer keeps the model
  // alive for the callback.
  UIViewController::Navigateback();
  model->OnWatched();
}

void GenericContinueAdPopup::Navigateback(bool triggeredByAndroidBack) {
  const auto model = std::exchange(_model, nullptr);
  UIViewController::Navigateback(triggeredByAndroidBack);
  if (model) model->OnDeclined();
}

const Register<GenericContinueAdPopup> registered;

}  // namespace vexmo::events
