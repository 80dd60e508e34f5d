/*
 * Shows the outcome of a finished race, with the score totals read from the game data. The
 * winner's side gets its honours and full size, and the text tells a win, a close loss and a clear
 * loss apart. One press of the button hands control back.
 */
#include "solo/single/boss/SingleModeBossResultView.h"

#include "services/audio/AudioManager.h"
#include "services/texts/Localisation.h"

namespace vexmo::solo {

using services::AudioEnum;
using services::Localisation;

void SingleModeBossResultView::Show(const SingleModeGameData& gameData, Action<> onComplete) {
  const bool won = gameData.DidPlayerWinAgainstBoss();
  _confetti->SetActive(won);
  ShowHonours(*_ownHonours, won);
  ShowHonours(*_bossHonours, !won);
  // The cheer waits for the callback of Activate, so it doesn't play while the panel is still
  // coming in.
  Activate(0, {this, [this, won] {
                 if (won) _userAvatar->PlayAnimation(social::AvatarAnimationType::Excited);
               }});
  if (auto* audio = services::AudioManager::Instance())
    audio->PlayAudio(won ? AudioEnum::MusicMatchBossWon : AudioEnum::MusicMatchLost);
  _userAvatar->SetLocalUserAvatar();
  _bossIcon->SetBossIcon(gameData.LevelConfig.bossId);
  // Close means more than half the boss's score: against 100, 51 is close and 50 isn't. It matters
  // only for a loss.
  const bool wasClose = 2 * gameData.LocalPlayerData.GetFinalScore() > gameData.Opponents.at(0).GetFinalScore();
  _resultText->Content = Localisation::Text(won ? "you_won" : wasClose ? "single_mode_so_close" : "GAME_YOU_LOST");
  _scoreText->Content = gameData.GetscoreString();
  _continueButton->OnClick.Add({this, [this, onComplete] {
                                  // The handlers go before onComplete runs, so a second press does
                                  // nothing.
                                  _continueButton->OnClick.Clear();
                                  onComplete();
                                }});
}

void SingleModeBossResultView::ShowHonours(GameObject& honours, bool isWinner) {
  honours.SetActive(isWinner);
  const float scale = isWinner ? 1 : _loserScale;
  // Scales the parent rather than the honours, so the loser's face changes size although its
  // honours are hidden.
  honours.Parent()->Transform.Scale = {scale, scale, 1};
}

const Register<SingleModeBossResultView> registered;

}  // namespace vexmo::solo
