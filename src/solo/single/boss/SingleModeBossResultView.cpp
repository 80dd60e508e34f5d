#include "solo/single/boss/SingleModeBossResultView.h"

#include "services/audio/AudioManager.h"
#include "services/texts/Localisation.h"

namespace vexmo::solo {

using services::AudioEnum;
using services::Localisation;

const RegisterComponent<SingleModeBossResultView> bossResult("SingleModeBossResultView");

void SingleModeBossResultView::Show(const SingleModeGameData& gameData, Action<> onComplete) {
  const bool won = gameData.DidPlayerWinAgainstBoss();
  _confetti->SetActive(won);
  Activate(0, {this, [this, won] {
                 if (won) _userAvatar->PlayAnimation(social::AvatarAnimationType::Excited);
               }});
  if (auto* audio = services::AudioManager::Instance())
    audio->PlayAudio(won ? AudioEnum::MusicMatchBossWon : AudioEnum::MusicMatchLost);
  _userAvatar->SetLocalUserAvatar();
  _bossIcon->SetBossIcon(gameData.LevelConfig.bossId);
  _resultText->Content = won ? Localisation::Text("you_won") : Localisation::Text("single_mode_so_close");
  _scoreText->Content = gameData.GetscoreString();
  _continueButton->OnClick.Add({this, [this, onComplete] {
                                  _continueButton->OnClick.Clear();
                                  onComplete();
                                }});
}

}  // namespace vexmo::solo
