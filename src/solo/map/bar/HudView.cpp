#include "solo/map/bar/HudView.h"

#include "ads/AdsService.h"
#include "economy/shop/TimeFormatHelper.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"

namespace vexmo::solo {

using services::Localisation;

void HudView::Init(HudModel& model, HudController& controller, MapMode& mode, ui::UIViewController& map) {
  _model = &model;
  _controller = controller;
  _mode = &mode;

  _playButton->OnClick.Add({this, &HudView::OnPlay});
  _videoButton->OnClick.Add({&controller, [&controller] { controller.PlayGame(true); }});
  _backButton->OnClick.Add({&controller, &HudController::Back});
  _musicButton->OnClick.Add({&controller, &HudController::SwitchMusicSetting});
  _currencyCounter->Init(services::CurrencyType::Coins, &map, true,
                         [](services::CurrencyType type) { economy::ShopHelper::OpenShopPopup(type); });

  model.CurrentPlayButtonState.Watch({this, &HudView::PlayButtonStateChanged});
  model.FreeTries.Watch({this, &HudView::FreeRetriesChanged});
  model.RetryCost.Watch({this, &HudView::RetryCostChanged});
  model.CurrentLevel.Watch({this, &HudView::CurrentlevelChanged});
  model.MusicOff.Watch({this, &HudView::MusicOffChanged});
  model.EnteredLevel.Add({this, [this] { SetInteractable(false); }});
  map.OnRefresh.Add({this, &HudView::UpdateVideoButton});
  map.OnRefresh.Add({&controller, &HudController::UpdateRetriesStatus});
}

void HudView::Update() {
  if (!_controller || _model->FreeTries.Get() > 0) return _freeTriesText->Content.clear();
  const TimeSpan left = _model->TimeUntilNextFreeTry.Get() - services::CommonHelper::GetCurrentServerTime();
  if (left <= TimeSpan()) return _controller->UpdateRetriesStatus();
  _freeTriesText->Content =
      FillIn(Localisation::Text("single_mode_free_try_in"), {economy::TimeFormatHelper::GetShopOfferFormat(left)});
}

void HudView::PlayButtonStateChanged(PlayButtonState state) {
  const bool isPaying = state == PlayButtonState::Paying;
  _costContainer->SetActive(isPaying);
  isPaying ? _playButton->Object().MoveToFront() : _playButton->Object().MoveToBack();  // no price where it was free
  // The time until the next try takes its place.
  _energyContainer->SetActive(state == PlayButtonState::Free && _model->FreeTries.Get() > 0);
}

void HudView::FreeRetriesChanged(int freeTries) {
  _energyBar->UpdateEnergy(freeTries, _mode->FreeTriesCap());
  PlayButtonStateChanged(_model->CurrentPlayButtonState.Get());
}

void HudView::CurrentlevelChanged(int level) {
  const bool hasLevel = HasLevel();
  _playButton->Object().SetActive(hasLevel);
  _freeTriesText->Object().SetActive(hasLevel);
  _finishedNote->SetActive(!hasLevel && _mode->Progress().seenCompletedChapters + 1 >= _mode->GetNumChapters());
  UpdateVideoButton();
  SetInteractable(true);
  for (const auto& text : _buttonTexts)
    text->Content = fmt::format("{} {}", Localisation::Text("GAME_LEVEL"), level + 1);
}

// The last node can't be entered by a video.
void HudView::UpdateVideoButton() {
  _videoButton->Object().SetActive(ads::AdsService::Instance().RewardedVideo.IsReady(_mode->names.videoPlacement) &&
                                   HasLevel() && _model->CurrentLevel.Get() + 1 < _mode->NodeCount());
}

// Between the last win of a chapter and its unlocked successor there is none, though the next one's count has begun.
bool HudView::HasLevel() const {
  return !_mode->IsChapterCompleted() && _model->CurrentLevel.Get() != _mode->NodeCount();
}

void HudView::SetInteractable(bool isInteractable) {
  _playButton->SetInteractable(isInteractable);
  _videoButton->SetInteractable(isInteractable);
}

const Register<HudView> registered;

}  // namespace vexmo::solo
