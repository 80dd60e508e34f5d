#pragma once

#include "solo/map/ChapterMapController.h"

namespace vexmo::solo {

// The map of the block puzzle's levels. It sleeps while the puzzle's scene is open.
class BlasterModeController : public ChapterMapController {
 public:
  void OnEnable() override;
  void Navigateback(bool triggeredByAndroidBack = false) override;

 protected:
  MapMode& Mode() const override;
  bool CanPlay() const override { return _core == Core::Closed; }
  void OpenLevel(bool isVideoEntry) override;
  void Closed() override;

 private:
  enum class Core { Closed, Open, Closing };

  void CoreOpened();
  void CoreClosed();

  Core _core = Core::Closed;
};

}  // namespace vexmo::solo
