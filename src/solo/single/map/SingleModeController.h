/*
 * Fills in the hooks of the shared chapter map for quiz levels and holds the two views a level can
 * open in.
 */
#pragma once

#include "solo/map/ChapterMapController.h"

namespace vexmo::solo {

// The map of the quiz levels.
class SingleModeController : public ChapterMapController {
 public:
  static constexpr auto Fields() {
    return ExtendFields<ChapterMapController>(Field("standardLevel", &SingleModeController::_standardLevel),
                                              Field("bossLevel", &SingleModeController::_bossLevel));
  }

 protected:
  MapMode& Mode() const override;
  bool CanPlay() const override;
  void OpenLevel(bool isVideoEntry) override;
  bool IntroduceLevel(int node) override;
  void OnRewardPopupShown() override;
  void Closed() override;

 private:
  // The boss view is for levels of type Boss, the standard view for all other types.
  Ref<UIViewController> _standardLevel, _bossLevel;
};

}  // namespace vexmo::solo
