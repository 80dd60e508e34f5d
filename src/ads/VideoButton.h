#pragma once

#include <string>

#include "ads/handlers/AdUnitHandler.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::ads {

// Makes a button offer a video. It shows only while that can be seen, so a tap always has an answer.
class VideoButton : public Component {
 public:
  // `mayWatch` is asked before the video; none: always.
  void Init(std::string placement, Action<> onWatched, Function<bool()> mayWatch = {});
  void SetOffered(bool isOffered);  // false hides it whatever there is to see

 private:
  void ShowIfReady();
  void Watch();

  std::string _placement;
  Action<> _onWatched;
  Function<bool()> _mayWatch;
  bool _isOffered = true;
};

std::string WhyNoVideo(AdUnitState state);  // for the player

}  // namespace vexmo::ads
