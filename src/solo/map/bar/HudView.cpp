/*
 * Shows the model's values in the bar and hands taps to the controller. Init wires both
 * directions: taps call the controller, changed properties come back through watchers that redraw
 * their part, and the map's refresh covers the video and music buttons, whose conditions no
 * property announces. Update runs the countdown to the next free try and has the controller
 * recount once it is over.
 */
#include "solo/map/bar/HudView.h"

#include "ads/AdsService.h"
#include "economy/shop/TimeFormatHelper.h"
#include "economy/store/ShopHelper.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"
#include "solo/map/MapMusic.h"

namespace vexmo::solo {

void HudView::Init(HudModel& model, HudController& controller, MapMode& mode, ui::UIViewController& map) {
  _model = &model;
  _controller = controller;
  _mode = &mode;

  for (const auto& button : {_playButton, _payButton}) button->OnClick.Add({this, &HudView::OnPlay});
  _videoButton->OnClick.Add({&controller, [&controller] { controller.PlayGame(true); }});
  _backButton->OnClick.Add({&controller, &HudController::Back});
  _musicButton->OnClick.Add({&controller, &HudController::SwitchMusicSetting});
  _currencyCounter->Init(services::CurrencyType::Coins, &map, true,
                         [](services::CurrencyType type) { economy::ShopHelper::OpenShopPopup(type); });

  // Watch calls its listener at once, and these handlers read _model and _mode, so both must be
  // set before this point.
  model.CurrentPlayButtonState.Watch({this, [this](PlayButtonState) { ShowEntries(); }});
  model.FreeTries.Watch({this, &HudView::FreeRetriesChanged});
  model.RetryCost.Watch({this, &HudView::RetryCostChanged});
  model.CurrentLevel.Watch({this, &HudView::CurrentlevelChanged});
  model.MusicOff.Watch({this, &HudView::MusicOffChanged});
  // The entry buttons stay locked from here until CurrentLevel is set again. Setting the same
  // number also unlocks them, since Set notifies without comparing.
  model.EnteredLevel.Add({this, [this] { SetInteractable(false); }});
  map.OnRefresh.Add({this, &HudView::UpdateVideoButton});
  map.OnRefresh.Add({this, [this] { _musicButton->Object().SetActive(MapMusic::CanPlay()); }});
  map.OnRefresh.Add({&controller, &HudController::UpdateRetriesStatus});
}

void HudView::Update() {
  if (!_controller || _model->FreeTries.Get() > 0) return;
  const TimeSpan left = _model->TimeUntilNextFreeTry.Get() - services::CommonHelper::GetCurrentServerTime();
  // When the time is up the controller recounts, and the texts keep their last content for this
  // frame.
  if (left <= TimeSpan()) return _controller->UpdateRetriesStatus();
  _nextLifeText->Content = _nextTry->Text->Content = economy::TimeFormatHelper::GetFreeTryText(left);
}

void HudView::ShowEntries() {
  const bool hasLevel = HasLevel(), isPaying = _model->CurrentPlayButtonState.Get() == PlayButtonState::Paying;
  _playButton->Object().SetActive(hasLevel && !isPaying);
  _payButton->Object().SetActive(hasLevel && isPaying);
  _nextTry->Object().SetActive(hasLevel && isPaying);
  const bool hasTries = _model->FreeTries.Get() > 0;
  _energyContainer->SetActive(hasTries);
  // With no tries left the countdown stands here while the button is still free; once it asks for
  // a price, _nextTry carries the countdown instead.
  _nextLifeText->Object().SetActive(hasLevel && !hasTries && !isPaying);
}

void HudView::FreeRetriesChanged(int freeTries) {
  _energyBar->UpdateEnergy(freeTries, _mode->FreeTriesCap());
  ShowEntries();
}

void HudView::CurrentlevelChanged(int level) {
  ShowEntries();
  // With 5 chapters and 4 seen as completed, 4 + 1 >= 5: the note appears when the last chapter
  // has no level left.
  _finishedNote->SetActive(!HasLevel() && _mode->Progress().seenCompletedChapters + 1 >= _mode->GetNumChapters());
  UpdateVideoButton();
  SetInteractable(true);
  // The property counts completed nodes, so 6 of them offer level 7.
  for (const auto& button : {_playButton, _payButton})
    button->Text->Content = fmt::format("{} {}", services::Localisation::Text("GAME_LEVEL"), level + 1);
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
  for (const auto& button : {_playButton, _payButton, _videoButton}) button->SetInteractable(isInteractable);
}

const Register<HudView> registered;

}  // namespace vexmo::solo
