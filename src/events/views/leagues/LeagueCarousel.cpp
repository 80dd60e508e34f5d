/*
 * Lays league badges out on an ellipse with one in front, and turns it when the player changes
 * league. SetModel gives each slot a league, shows the current one at rest, and then plays the
 * change if there is one. Place, SortAround and Attach do the drawing for both the still picture
 * and each step of the animation.
 */
#include "events/views/leagues/LeagueCarousel.h"

#include <numbers>
#include <numeric>

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "events/views/leagues/LeagueDataSource.h"
#include "services/audio/AudioManager.h"

namespace vexmo::events {

void LeagueCarousel::AssignLeagues(const std::vector<LeagueInstance>& ladder) {
  _count = int(std::min(_slots.size(), ladder.size()));
  for (int slot = 0; slot < std::ssize(_slots); ++slot) {
    _slots[slot]->Object().SetActive(slot < _count);
    if (slot < _count) _slots[slot]->SetLeague(ladder[slot].Id);
  }
}

void LeagueCarousel::SetModel(const LeagueCarouselViewModel& model) {
  // A transition still running would go on moving slots that now belong to another ladder.
  Tween::StopAllOf(*this);
  const auto& ladder = model.League.Instances;
  AssignLeagues(ladder);
  const auto indexOf = [&](const std::string& league) {
    // A league that isn't found gets the ladder's size as index, and one beyond the slots an index
    // of _count or more; both become -1.
    const int index = int(std::ranges::find(ladder, league, &LeagueInstance::Id) - ladder.begin());
    return index < _count ? index : -1;
  };

  _leagueName->Object().SetActive(model.ShouldShowName && !model.CurrentLeague.empty());
  if (!model.CurrentLeague.empty())
    _leagueName->Content = SlottedLeagueHelpers::GetLeagueDisplayName(model.CurrentLeague);
  ShiftIndexToMiddle(indexOf(model.CurrentLeague));
  if (const auto& change = model.LeagueChange)
    PlayTransition(indexOf(change->PreviousLeague.Id), indexOf(change->NewLeague.Id));
}

// Depth is 1 in front and 0 at the back. With 5 leagues, a distribution of 1 and no offset, one
// step is 72 degrees and gives a depth of about 0.65.
LeagueCarousel::SlotConfig LeagueCarousel::GetConfig(float stepsFromFront) const {
  const float count = float(_count);
  const float degrees =
      360 * stepsFromFront / (count * _slotDistribution) + _degreeOffset * Clamp(stepsFromFront, -count / 2, count / 2);
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  const float depth = (1 + std::cos(angle)) / 2;
  return {.Position = {_radius.x * std::sin(angle), _radius.y * (1 - std::cos(angle))},
          .Scale = _badgeScalingCurve.At(depth),
          .Tint = Mix(_tintFrom, _tintTo, Clamp(_colorScalingCurve.At(depth), 0, 1))};
}

void LeagueCarousel::Place(float leagueInFront) {
  for (int slot = 0; slot < _count; ++slot) {
    const SlotConfig config = GetConfig(float(slot) - leagueInFront);
    _slots[slot]->Transform().AnchoredPosition = config.Position;
    _slots[slot]->Transform().Scale = {config.Scale, config.Scale, 1};
    _slots[slot]->Image().SetColour(config.Tint);
  }
}

// Moves the farthest slots to the front first, so the nearest ends on top. With 5 slots and league
// 1 in front the order is 4, 3, 0, 2, 1.
void LeagueCarousel::SortAround(int leagueInFront) {
  std::vector<int> slots(_count);
  std::iota(slots.begin(), slots.end(), 0);
  std::ranges::stable_sort(slots, std::greater(), [=](int slot) { return std::abs(slot - leagueInFront); });
  for (const int slot : slots) _slots[slot]->Object().MoveToFront();
}

// For -1 all badges turn grey and no flame burns.
void LeagueCarousel::ShiftIndexToMiddle(int league) {
  Place(float(league));
  SortAround(league);
  for (int slot = 0; slot < _count; ++slot) _slots[slot]->SetBlendLevel(slot <= league ? 1 : 0);
  Attach(*_oldFlame, league, 1);
  _newFlame->SetActive(false);
}

void LeagueCarousel::Attach(GameObject& flame, int league, float size) {
  flame.SetActive(league >= 0);
  if (league < 0) return;
  flame.SetParent(&_slots[league]->Object());
  flame.MoveToBack();
  flame.Transform.AnchoredPosition = {0, 20};
  flame.Transform.Scale = {size, size, 1};
}

void LeagueCarousel::PlaySoundEffects(int from, int to) const {
  auto* audio = services::AudioManager::Instance();
  if (!audio) return;
  if (const auto sound = LeagueDataSource::Instance().LeagueOfIndex(to).AudioData) audio->PlayAudio(sound.Get());
  if (from != to) audio->PlayAudio((from < to ? _tierUpAudio : _tierDownAudio).Get());
}

// An unknown league on either side leaves the still picture from SetModel. The target is sorted to
// the top from the start, so that it doesn't jump in front halfway.
void LeagueCarousel::PlayTransition(int from, int to) {
  if (from < 0 || to < 0) return;
  ShiftIndexToMiddle(from);
  SortAround(to);
  PlaySoundEffects(from, to);
  const auto show = [=, this](float progress) { ShowTransition(from, to, progress); };
  Tween::Value(this, 0, 1, _animationDuration, show).Ease(Ease::Linear);
}

void LeagueCarousel::ShowTransition(int from, int to, float progress) {
  Attach(*_oldFlame, from, 1 - _flameDyingScalingCurve.At(progress));
  Attach(*_newFlame, to, _flameScalingCurve.At(progress));
  Place(Mix(float(from), float(to), Clamp(_animationCurve.At(progress), 0, 1)));

  // Replaces the scale that Place has just set, so it must come after it. It starts from the
  // target's size at its old distance and has its own curve.
  const float scale = Mix(GetConfig(float(to - from)).Scale, GetConfig(0).Scale, _mainBadgeScalingCurve.At(progress));
  _slots[to]->Transform().Scale = {scale, scale, 1};
  // On the way down the league that is lost fades to grey; otherwise the one reached takes on its
  // colours.
  if (to < from)
    _slots[from]->SetBlendLevel(1 - progress);
  else
    _slots[to]->SetBlendLevel(_mainBadgeColorIntensityCurve.At(progress));
}

const Register<LeagueCarousel> registered;

}  // namespace vexmo::events
