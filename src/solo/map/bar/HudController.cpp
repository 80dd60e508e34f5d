/*
 * Fills the bar's model from the mode and turns its buttons into messages for the map. The figures
 * are read again whenever the map enters a chapter, and around each attempt to play.
 */
#include "solo/map/bar/HudController.h"

#include "solo/map/MapMusic.h"

namespace vexmo::solo {

using services::Broadcaster;

HudController::HudController(HudModel& model, MapMode& mode) : _model(model), _mode(mode) {
  _model.MusicOff.Set(MapMusic::IsOff());
  UpdatePlayButton({});
  Broadcaster::Subscribe<SinglePlayerEnterChapterMessage>().Do({this, &HudController::UpdatePlayButton});
}

PlayButtonState HudController::EvaluatePlayButtonState() const {
  // Where refills are sold, the button stays free even with no tries left, and PlayGame offers the
  // refill instead.
  return _mode.GetCurrentFreeRetries() < 1 && !_mode.SellsRefills() ? PlayButtonState::Paying : PlayButtonState::Free;
}

void HudController::UpdatePlayButton(const SinglePlayerEnterChapterMessage&) {
  _model.CurrentLevel.Set(_mode.Progress().completedLevels);
  UpdateRetriesStatus();
}

void HudController::UpdateRetriesStatus() {
  _entry = _mode.OfferEntry();
  _model.RetryCost.Set(_mode.GetCurrentRetryCost());
  _model.FreeTries.Set(_mode.GetCurrentFreeRetries());
  _model.TimeUntilNextFreeTry.Set(_mode.GetNextFreeTry());
  _model.CurrentPlayButtonState.Set(EvaluatePlayButtonState());
}

void HudController::PlayGame(bool isVideoEntry) {
  // Copied before the refresh replaces _entry, so the player pays the offer that was on show when
  // the button was pressed.
  const economy::Offer entry = _entry;
  UpdateRetriesStatus();
  if (!isVideoEntry && _mode.SellsRefills() && _model.FreeTries.Get() < 1)
    return _mode.OfferRefill({this, &HudController::UpdateRetriesStatus});
  Broadcaster::Publish(PlaySingleModeMessage{
      .IsVideoEntry = isVideoEntry, .Entry = entry, .SuccessfulCallback = {this, [this] { _model.EnteredLevel(); }}});
  // A video entry is settled later, so there is nothing new to read yet.
  if (!isVideoEntry) UpdateRetriesStatus();
}

void HudController::Back() { Broadcaster::Publish(LeaveSingleModeMessage{}); }

void HudController::SwitchMusicSetting() {
  const bool isOff = !_model.MusicOff.Get();
  // Saved before the music starts, because Play asks the saved switch.
  MapMusic::SetOff(isOff);
  _model.MusicOff.Set(isOff);
  isOff ? MapMusic::Stop(_mode.Music()) : MapMusic::Play(_mode.Music());
}

}  // namespace vexmo::solo
