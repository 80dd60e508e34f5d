/*
 * Plays the game at random from one seed and watches for faults. At each step BeginStep collects
 * errors and finds what can be touched, then the hand acts on it, and in normal play the
 * surroundings may change. Logged errors are gathered while play goes on, and RefuseErrors throws
 * for them afterwards. A stuck overlay or a lost way home ends Play at once, with the diary's end
 * in the message.
 */
#include "walks/random/RandomPlayer.h"

#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/system/UISystem.h"
#include "walks/random/ExpectedErrors.h"

namespace vexmo::walks {

RandomPlayer::RandomPlayer(Walk& walk, uint64_t seed) : _walk(walk), _dice(seed), _diary(seed, walk.Pictures()) {
  if (!walk.SteerServer) throw std::runtime_error("this walk has no server of its own");
  walk.Do(fmt::format("seed {}", seed));
}

void RandomPlayer::Play(int steps) {
  try {
    // Steps spent on overlays and on the way home count too.
    while (_diary.Step() < steps) {
      BeginStep();
      if (IsLockedOut()) WaitOutOverlay();
      _hand.DoAnything(_touchables);
      _surroundings.PerhapsChange();
      if (_dice.OneIn(200)) GoHome();
    }
    GoHome();
  } catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("FAULT: {}\n{}", error.what(), _diary.End()));
  }
}

void RandomPlayer::RefuseErrors() const {
  if (!_errors.empty()) throw std::runtime_error(fmt::format("the game logged {} errors, told above", _errors.size()));
}

void RandomPlayer::BeginStep() {
  // Comes first, so that errors are told under the step in which they arose.
  TellErrors();
  _diary.NextStep();
  _surroundings.KeepUp();
  // Follows KeepUp, which may restart the game: a list from before would point to objects of the
  // old run.
  _touchables = FindTouchables();
  _views.See(_touchables);
}

// Nothing but the server's return befalls the game meanwhile: a restart would clear any overlay.
void RandomPlayer::WaitOutOverlay() {
  constexpr double patience = 75;  // seconds; longer than any request takes to fail
  for (double since = _walk.Time.SinceStart(); IsLockedOut(); BeginStep()) {
    // The patience runs from the server's return: if it is back at second 100, an overlay may stay
    // until 175.
    if (_surroundings.IsServerAway()) since = _walk.Time.SinceStart();
    if (_walk.Time.SinceStart() > since + patience) throw std::runtime_error("an overlay stays");
    _hand.DoAnything(_touchables);
  }
}

void RandomPlayer::GoHome() {
  constexpr int mostSteps = 1000;
  _diary.Note("on the way home");
  // It then stays, since PerhapsChange isn't called on the way.
  _surroundings.BringServerBack();
  Curiosity onThisWay;
  const int lastStep = _diary.Step() + mostSteps;
  for (BeginStep(); !IsAtHome(); BeginStep()) {
    if (_diary.Step() > lastStep) throw std::runtime_error("home can't be reached");
    _hand.SeekWayOut(_touchables, onThisWay);
  }
  _diary.Note("at home");
}

bool RandomPlayer::IsAtHome() const {
  const auto canTouch = [&](std::string_view part) {
    return std::ranges::any_of(_touchables,
                               [&](const Touchable& each) { return each.path.find(part) != each.path.npos; });
  };
  const ui::UISystem* views = ui::UISystem::Instance();
  return views && views->GetCurrentTag() == "HomeView" && canTouch("/HomeView/") && canTouch("/NavBar/");
}

bool RandomPlayer::IsLockedOut() const {
  // An empty list passes all_of, so having nothing to touch counts as locked out, as does having
  // only things to drag.
  return ui::LoadingIndicatorFullscreen::IsVisible() || std::ranges::all_of(_touchables, &Touchable::isDragged);
}

bool RandomPlayer::IsExpected(std::string_view error) const {
  const bool mayHaveErasedAccount = _views.Contains("ConfirmView");
  return IsRightfulRefusal(error) || (mayHaveErasedAccount && TellsOfErasedAccount(error)) ||
         (_surroundings.WasServerAwayLately() && TellsOfAbsentServer(error)) ||
         (_surroundings.DidDaysPassLately() && TellsOfVanishedRoom(error));
}

// The player goes on, so that a long run finds more than one.
void RandomPlayer::TellErrors() {
  for (const std::string& error : _walk.TakeUnexpectedErrors()) {
    _diary.Note("error: " + error);
    // An unexpected text is told once. Expected ones aren't remembered, so the same text can still
    // become a fault when circumstances change.
    if (IsExpected(error) || !_errors.insert(error).second) continue;
    fmt::print(stderr, "FAULT: the game logged an error: {}\n{}\n", error, _diary.End());
    _walk.SavePicture(fmt::format("error-at-step-{}", _diary.Step()));
  }
}

}  // namespace vexmo::walks
