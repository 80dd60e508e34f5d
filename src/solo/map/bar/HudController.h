#pragma once

#include "solo/map/MapMessages.h"
#include "solo/map/MapMode.h"
#include "solo/map/bar/HudModel.h"

namespace vexmo::solo {

// Fills the bar's model from the mode's progress, and tells the map what the player asks for.
class HudController : public Owner {
 public:
  HudController(HudModel& model, MapMode& mode);

  PlayButtonState EvaluatePlayButtonState() const;
  void UpdateRetriesStatus();
  void PlayGame(bool isVideoEntry);
  void Back();
  void SwitchMusicSetting();

 private:
  void UpdatePlayButton(const SinglePlayerEnterChapterMessage&);

  economy::Offer _entry;  // as the button shows it
  HudModel& _model;
  MapMode& _mode;
};

}  // namespace vexmo::solo
