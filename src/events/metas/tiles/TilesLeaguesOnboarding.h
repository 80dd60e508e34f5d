/*
 * Shows two pages in turn and then leaves for the leaderboard. Awake connects the buttons and
 * OnEnable starts the first step each time the component is enabled; the other two steps wait for
 * a tap.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

// Tells a newcomer of the leagues in two steps, and leads on to the leaderboard.
class TilesLeaguesOnboarding : public Component {
 public:
  void Awake() override;
  void OnEnable() override { StartRoutine(StartStep0()); }

  static constexpr auto Fields() {
    using O = TilesLeaguesOnboarding;
    return FieldTable(Field("fadeDuration", &O::_fadeDuration), Field("background", &O::_background),
                      Field("step1", &O::_step1), Field("step2", &O::_step2), Field("nextButton", &O::_nextButton),
                      Field("leaderboardButton", &O::_leaderboardButton));
  }

 private:
  Routine StartStep0();
  Routine StartStep1();
  Routine StartLeaderboard();

  // Shared by the fades of all the steps.
  float _fadeDuration = 0.2f;
  Ref<CanvasGroup> _background, _step1, _step2;
  Ref<ui::VXButton> _nextButton, _leaderboardButton;
};

}  // namespace vexmo::events
