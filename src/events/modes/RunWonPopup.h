#pragma once

#include "engine/canvas/Text.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

// Celebrates a won run. However it is closed, the result is handed in, once.
class RunWonPopup : public ui::UIViewController {
 public:
  void Navigateback(bool triggeredByAndroidBack = false) override;

  static constexpr auto Fields() { return ExtendFields<UIViewController>(Field("score", &RunWonPopup::_scoreText)); }

 protected:
  void ShowScore(const std::string& prefix, int score, int target);  // a target below 1 is none

  Action<> _continueCallback;

 private:
  Ref<Text> _scoreText;
};

}  // namespace vexmo::events
