/*
 * Declares the closing panel of a boss level. Show fills it from the finished game data and calls
 * back once the player continues. ShowHonours treats both sides alike, so a side's look depends
 * only on whether it won.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "party/SingleModeViewComponent.h"
#include "social/avatar/UserAvatar.h"
#include "solo/single/SingleModeGameData.h"
#include "solo/widgets/BossIcon.h"

namespace vexmo::solo {

// Tells who won the race.
class SingleModeBossResultView : public party::SingleModeViewComponent {
 public:
  // onComplete runs on the button press, not when the panel has appeared.
  void Show(const SingleModeGameData& gameData, Action<> onComplete);

  static constexpr auto Fields() {
    using R = SingleModeBossResultView;
    return ExtendFields<party::SingleModeViewComponent>(
        Field("result", &R::_resultText), Field("score", &R::_scoreText), Field("avatar", &R::_userAvatar),
        Field("boss", &R::_bossIcon), Field("continue", &R::_continueButton), Field("confetti", &R::_confetti),
        Field("ownHonours", &R::_ownHonours), Field("bossHonours", &R::_bossHonours),
        Field("loserScale", &R::_loserScale));
  }

 private:
  void ShowHonours(GameObject& honours, bool isWinner);

  Ref<Text> _resultText, _scoreText;
  Ref<social::UserAvatar> _userAvatar;
  Ref<BossIcon> _bossIcon;
  Ref<Button> _continueButton;
  Ref<GameObject> _confetti;
  Ref<GameObject> _ownHonours, _bossHonours;  // each beside the face that wears them
  // The loser's size relative to the winner: 0.8 draws that side at four fifths, and the default
  // of 1 keeps both equal.
  float _loserScale = 1;
};

}  // namespace vexmo::solo
