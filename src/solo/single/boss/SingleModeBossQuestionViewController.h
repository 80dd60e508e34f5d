/*
 * Holds the panels of a boss level and fills in the steps that the general level controller leaves
 * open. The intro and the questions share one participants view, so the columns that arrive in the
 * intro are those used in the race.
 */
#pragma once

#include "solo/single/boss/SingleModeBossResultView.h"
#include "solo/single/boss/SingleModeIntroViewComponent.h"
#include "solo/single/boss/SingleModeQuestionViewComponent.h"
#include "solo/single/level/LevelViewController.h"

namespace vexmo::solo {

// A boss level, from its category to its result.
class SingleModeBossQuestionViewController : public LevelViewController {
 public:
  void SetModel(const ui::ViewModelRef& model) override;

  static constexpr auto Fields() {
    using V = SingleModeBossQuestionViewController;
    return ExtendFields<LevelViewController>(Field("intro", &V::_introViewComponent),
                                             Field("questions", &V::_questionViewComponent),
                                             Field("participants", &V::_participantsView));
  }

 private:
  void ShowIntro() override;
  void ShowQuestions() override;
  void ShowResult() override;

  // success is false when the fetch brought no question.
  void OnIntroEnded(bool success);

  Ref<SingleModeIntroViewComponent> _introViewComponent;
  Ref<SingleModeQuestionViewComponent> _questionViewComponent;
  Ref<SingleModeParticipantsView> _participantsView;
  // Loaded by name in SetModel and therefore absent from Fields, unlike the three above.
  Ref<SingleModeBossResultView> _resultViewComponent;
};

}  // namespace vexmo::solo
