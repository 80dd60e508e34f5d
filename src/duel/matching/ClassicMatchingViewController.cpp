/*
 * Runs the screen that shuffles faces until an opponent is known. Showing the view starts a
 * routine, while the result comes in separately and is merely stored. The routine polls for it,
 * reveals the opponent after a minimum time and then runs the completion action. Going back stops
 * the routine.
 */
#include "duel/matching/ClassicMatchingViewController.h"

#include "duel/view/ClassicGameViewController.h"
#include "engine/motion/Tween.h"
#include "services/texts/Localisation.h"

namespace vexmo::duel {

namespace {

constexpr double SecondsPerFace = 0.2;
constexpr double RevealSeconds = 0.8;

}  // namespace

void ClassicMatchingViewController::Awake() {
  OnShown.Add({this, [this] { StartRoutine(Match()); }});
  _backButton->OnClick.Add({this, &ClassicMatchingViewController::OnBack});
}

void ClassicMatchingViewController::SetModel(const ui::ViewModelRef&) {
  // Clears the last search, or its result would end the new one at once.
  _opponent.reset();
  _onComplete = nullptr;
  _isMatchMakingComplete = false;
  _spinner->SetAlpha(1);
  _playerAvatar->SetAsLocalUser();
  ShuffleOpponent();
}

// Nothing shows yet: Match notices the flag after its current wait, up to 0.2 seconds later.
void ClassicMatchingViewController::OnMatchMakingComplete(std::optional<account::VexmoUser> opponent,
                                                          Action<> onComplete) {
  _opponent = std::move(opponent);
  _onComplete = std::move(onComplete);
  _isMatchMakingComplete = true;
}

Routine ClassicMatchingViewController::Match() {
  // Unscaled time, so slowing or pausing game time doesn't stretch the minimum.
  const auto now = [] { return TimeOf(CurrentFrame(), TimeKind::Unscaled); };
  const double earliestEnd = now() + _minMatchingDuration;
  for (;;) {
    co_await RealSeconds(SecondsPerFace);
    // Both must hold. With a minimum of 1 second, a result after 0.3 seconds still waits for about
    // the fifth face, while one after 3 seconds ends the shuffle at the next check.
    if (_isMatchMakingComplete && now() >= earliestEnd) break;
    ShuffleOpponent();
  }
  RevealOpponent();
  co_await Seconds{RevealSeconds};
  // Taken out of the member before it runs, so whatever it stores there for another match isn't
  // wiped afterwards.
  std::exchange(_onComplete, nullptr)();
}

void ClassicMatchingViewController::ShuffleOpponent() {
  _opponentAvatar->RandomizeAvatar(services::Localisation::Text("vs_screen_looking_for_opponent"));
}

void ClassicMatchingViewController::RevealOpponent() {
  // A missing opponent and one with user id -1 both show as unknown.
  _opponent && _opponent->userId != -1 ? _opponentAvatar->SetUser(&*_opponent) : _opponentAvatar->SetUnknown();
  Tween::Alpha(*_spinner, 0, 0.2);
  Tween::Scale(_opponentAvatar->Object(), 1, 0.45).From(1.3f).Ease(Ease::OutBack);
}

// The search goes on: its room will be on the home page.
void ClassicMatchingViewController::OnBack() {
  // Otherwise Match would carry on and run the completion action after the player has left.
  StopRoutines();
  Game().BackToMainView();
}

const Register<ClassicMatchingViewController> registered;

}  // namespace vexmo::duel
