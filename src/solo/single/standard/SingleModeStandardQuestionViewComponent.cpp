/*
 * Starts a round in the question container and hands its outcome to the caller.
 */
#include "solo/single/standard/SingleModeStandardQuestionViewComponent.h"

#include "services/audio/GameSounds.h"

namespace vexmo::solo {

void SingleModeStandardQuestionViewComponent::Show(SingleModeGameData& gameData, const SingleModeConfig& config,
                                                   Action<bool, bool, int> finished) {
  Activate();
  services::GameSounds::PlayMusicOneHit();
  _container->Init(gameData, config);
  // Each Show adds a handler, so it is cleared when the round ends; a leftover one would report
  // the next round to the earlier caller too.
  _container->OnRoundCompleted.Add({this, [this, finished](bool success, bool triedVideo, int correctAnswers) {
                                      _container->OnRoundCompleted.Clear();
                                      finished(success, triedVideo, correctAnswers);
                                    }});
  _container->OnShown();
}

const Register<SingleModeStandardQuestionViewComponent> registered;

}  // namespace vexmo::solo
