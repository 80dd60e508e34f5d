/*
 * Declares a level's flow as overrides of LevelViewController, with handlers for what the panels
 * and the interstitial report. The intro and question panels are bound through Fields, while
 * SetModel loads the win panel. Control goes out through a Show override and comes back in an On
 * handler.
 */
#pragma once

#include "solo/single/level/LevelViewController.h"
#include "solo/single/standard/SingleModeStandardQuestionViewComponent.h"
#include "solo/single/standard/SingleStandardIntroViewComponent.h"
#include "solo/single/standard/SingleStandardWinViewComponent.h"

namespace vexmo::solo {

// A level without a boss, from its category to its end.
class SingleModeStandardQuestionViewController : public LevelViewController {
 public:
  void SetModel(const ui::ViewModelRef& model) override;

  static constexpr auto Fields() {
    using V = SingleModeStandardQuestionViewController;
    return ExtendFields<LevelViewController>(Field("intro", &V::_introViewComponent),
                                             Field("questions", &V::_questionViewComponent));
  }

 private:
  void ShowIntro() override;
  void ShowQuestions() override;
  void ShowResult() override;

  void OnQuestionsFetched(bool success);
  // A win goes on to the result and a loss closes the level, unless the event is over.
  void OnLevelFinished(bool success, bool triedWatchedSecondChanceAd, int correctAnswers);
  // At 0 no ad is tried; at 100 one is tried each time.
  void CloseAfterInterstitial(int chanceInPercent);
  void OnInterstitialDone();

  Ref<SingleStandardIntroViewComponent> _introViewComponent;
  Ref<SingleModeStandardQuestionViewComponent> _questionViewComponent;
  Ref<SingleStandardWinViewComponent> _winViewComponent;
  // Shared ownership keeps this config alive for as long as the level holds it.
  std::shared_ptr<const SingleModeConfig> _config;  // as it was at the start
};

}  // namespace vexmo::solo
