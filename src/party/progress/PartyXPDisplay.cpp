/*
 * Shows a level and its progress, and plays a gain of experience as a series of fills.
 * AnimateProgress sets the old state and starts the routine Animate, which fills the bar level by
 * level, empties it after each and reports the new level to the box. The optional dot decides
 * between ring and bar, and with it how filling and turning work.
 */
#include "party/progress/PartyXPDisplay.h"

#include "engine/core/Culture.h"
#include "engine/core/Strings.h"
#include "party/progress/LevelUpRewardController.h"
#include "platform/ScreenReaderElement.h"
#include "services/texts/Localisation.h"

namespace vexmo::party {

void PartyXPDisplay::Start() {
  if (_isProfile && _xp) _xp->Object().SetActive(false);
}

void PartyXPDisplay::SetProgress(int level, float progress) {
  SetBarProgress(progress);
  SetLevelText(level);
}

void PartyXPDisplay::SetLevelText(int level) {
  // Levels count from 0 but are shown from 1. The sum is made in 64 bits, so the highest int
  // doesn't overflow.
  _level->Content = std::to_string(level + int64_t(1));
  if (auto* spoken = _level->Object().GetComponent<platform::ScreenReaderElement>())
    spoken->SpokenText = FillIn(services::Localisation::Text("party_main_progress_level"), {_level->Content});
}

void PartyXPDisplay::SetBarProgress(float progress, bool isEmptying) {
  if (!_circleDot) return _fill->SetFillAmount(progress);
  const float share = progress * 0.975f;  // a full ring keeps a gap
  _fill->SetFillAmount(share);
  // The dot sits at the end of the fill: progress 0.5 gives a share of 0.4875 and an angle of 4.5
  // degrees. While emptying, the fill runs the other way round, and the angle is -4.5.
  _circleDot->Transform.Rotation.z = (isEmptying ? 1 - share : share) * -360 + 180;
}

void PartyXPDisplay::SetXPText(int xp) {
  if (_xp && !_isProfile) _xp->Content = "XP " + Culture::Grouped(xp);
}

// It runs on when the display is switched off, so that the box hears of every level.
void PartyXPDisplay::AnimateProgress(const PartyXPChangeData& change, float delay, Action<> finished, bool fadeIn) {
  SetXPText(change.oldXp);
  SetProgress(change.oldLevel, change.oldLevelProgress);
  Object().SetActive(true);
  StartRoutine(Animate(change, delay, std::move(finished), fadeIn), Until::Destroyed);
}

Routine PartyXPDisplay::Animate(PartyXPChangeData change, float delay, Action<> finished, bool fadeIn) {
  // Without a fade this takes no time but still makes the group fully visible.
  co_await Tween::Alpha(*_canvasGroup, 1, fadeIn ? 0.25 : 0).Delay(fadeIn ? 0.1 : 0).Ease(Ease::OutCubic);
  float fromXp = float(change.oldXp), fromBar = change.oldLevelProgress;
  // One pass per level, each with half the delay of the one before. From level 2 at 0.4 to level 4
  // at 0.3 the fills are 0.4 to 1, 0 to 1 and 0 to 0.3.
  for (int level = change.oldLevel;; delay /= 2, fromBar = 0) {
    const bool isLast = level >= change.newLevel;
    // A full level adds what it still lacked: at 1080 XP and 0.4 of a level of 200, the count runs
    // to 1080 + 0.6 * 200 = 1200. The last pass takes the given end value.
    const float toXp =
        isLast ? float(change.newXp)
               : fromXp + (1 - fromBar) * float(PartyProgressionManager::GetTotalRequiredMainXpForLevel(level));
    const float toBar = isLast ? change.newLevelProgress : 1;
    const auto show = [=, this](float share) {
      SetXPText(int(Mix(fromXp, toXp, share)));
      SetBarProgress(Mix(fromBar, toBar, share));
    };
    // Longer ways take longer: from 0.4 to 1 it is 0.6 * 1.5 + 0.75 = 1.65 seconds.
    co_await Tween::Value(this, 0, 1, (toBar - fromBar) * 1.5 + 0.75, show).Delay(delay).Ease(Ease::InOutCubic);
    if (isLast) break;
    fromXp = toXp;
    co_await EmptyDisplay();
    NewLevelReached(++level);
  }
  finished();
}

Routine PartyXPDisplay::EmptyDisplay() {
  // Turned round, the falling amount drains the bar from its start. It has to be turned back
  // before the next level fills.
  SetFillReversed(true);
  const auto show = [this](float progress) { SetBarProgress(progress, true); };
  co_await Tween::Value(this, 1, 0, _emptyDuration, show).Ease(Ease::InOutCubic);
  SetFillReversed(false);
}

void PartyXPDisplay::SetFillReversed(bool isReversed) {
  if (_circleDot)
    _fill->SetFill(FillKind::Radial, 0, !isReversed);
  else
    _fill->SetFill(FillKind::Horizontal, isReversed ? 1 : 0);
}

void PartyXPDisplay::NewLevelReached(int level) {
  SetProgress(level, 0);
  Tween::PunchScale(*_levelMarker, 0.3f, 0.5, {.vibrato = 3, .elasticity = 0.05f});
  // The box is optional; without one the level is only shown.
  if (_levelUpReward) _levelUpReward->DoLevelUp();
}

const Register<PartyXPDisplay> registered;

}  // namespace vexmo::party
