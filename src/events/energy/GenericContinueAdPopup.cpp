#include "events/energy/GenericContinueAdPopup.h"

#include "ads/AdsService.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

using ads::AdsService;

const RegisterComponent<GenericContinueAdPopup> genericContinueAdPopup("GenericContinueAdPopup");

void GenericContinueAdPopup::Awake() {
  _backButton->OnClick.Add({this, [this] { Navigateback(); }});
  _adButton->OnClick.Add({this, &GenericContinueAdPopup::AdWatchButtonPressed});
  auto& video = AdsService::Instance().RewardedVideo;
  video.OnReady.Add({this, &GenericContinueAdPopup::UpdateAdButton});
  video.OnVideoReward.Add({this, &GenericContinueAdPopup::OnVideoReward});
}

void GenericContinueAdPopup::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<GenericContinueAdPopupModel>(viewModel);
  UpdateAdButton();
}

void GenericContinueAdPopup::UpdateAdButton() {
  if (!_model) return;
  const auto state = AdsService::Instance().RewardedVideo.GetState(_model->PlacementName);
  _adButton->Object().SetActive(state != ads::AdUnitState::ServiceNotAvailable);
}

void GenericContinueAdPopup::AdWatchButtonPressed() {
  if (_model) AdsService::Instance().RewardedVideo.TryShow(_model->PlacementName);
}

void GenericContinueAdPopup::OnVideoReward(const std::string& placement) {
  if (!_model || placement != _model->PlacementName) return;
  const auto model = std::exchange(_model, nullptr);
  UIViewController::Navigateback();
  model->OnWatched();
}

void GenericContinueAdPopup::Navigateback(bool triggeredByAndroidBack) {
  const auto model = std::exchange(_model, nullptr);
  UIViewController::Navigateback(triggeredByAndroidBack);
  if (model) model->OnDeclined();
}

}  // namespace vexmo::events
