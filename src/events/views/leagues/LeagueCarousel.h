#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Curve.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "events/views/leagues/LeagueBadge.h"
#include "services/audio/AudioData.h"

namespace vexmo::events {

struct LeagueCarouselViewModel {
  events::League League;
  std::string CurrentLeague;
  std::optional<LeagueResult> LeagueChange;  // plays as a turn from the old league to the new
  bool ShouldShowName = true;
};

// The ladder of leagues on an ellipse, the player's in front. It shows as many as it has badges.
class LeagueCarousel : public Component {
 public:
  void SetModel(const LeagueCarouselViewModel& model);

  static constexpr auto Fields() {
    using C = LeagueCarousel;
    return FieldTable(
        Field("slots", &C::_slots), Field("oldFlame", &C::_oldFlame), Field("newFlame", &C::_newFlame),
        Field("leagueName", &C::_leagueName), Field("radius", &C::_radius), Field("degreeOffset", &C::_degreeOffset),
        Field("slotDistribution", &C::_slotDistribution), Field("animationDuration", &C::_animationDuration),
        Field("animationCurve", &C::_animationCurve), Field("tintFrom", &C::_tintFrom), Field("tintTo", &C::_tintTo),
        Field("badgeScalingCurve", &C::_badgeScalingCurve), Field("colorScalingCurve", &C::_colorScalingCurve),
        Field("flameScalingCurve", &C::_flameScalingCurve),
        Field("flameDyingScalingCurve", &C::_flameDyingScalingCurve),
        Field("mainBadgeScalingCurve", &C::_mainBadgeScalingCurve),
        Field("mainBadgeColorIntensityCurve", &C::_mainBadgeColorIntensityCurve),
        Field("tierUpAudio", &C::_tierUpAudio), Field("tierDownAudio", &C::_tierDownAudio));
  }

 private:
  struct SlotConfig {
    Vector2 Position;
    float Scale = 1;
    Colour Tint;
  };

  void AssignLeagues(const std::vector<LeagueInstance>& ladder);
  SlotConfig GetConfig(float stepsFromFront) const;
  void Place(float leagueInFront);
  void SortAround(int leagueInFront);
  void ShiftIndexToMiddle(int league);
  void PlayTransition(int from, int to);
  void PlaySoundEffects(int from, int to) const;
  void ShowTransition(int from, int to, float progress);
  void Attach(GameObject& flame, int league, float size);

  std::vector<Ref<LeagueBadge>> _slots;
  Ref<GameObject> _oldFlame, _newFlame;
  Ref<Text> _leagueName;
  Vector2 _radius = {250, 100};
  float _degreeOffset = 0;      // a further turn for each step from the front
  float _slotDistribution = 4;  // the ladder takes one part in so many of the ellipse
  float _animationDuration = 2;
  Colour _tintFrom, _tintTo = {0.5f, 0.5f, 0.5f};  // in front, at the back
  Curve _badgeScalingCurve, _colorScalingCurve;    // by depth, which is 1 in front
  Curve _animationCurve, _flameScalingCurve, _flameDyingScalingCurve, _mainBadgeScalingCurve,
      _mainBadgeColorIntensityCurve;
  Ref<services::AudioData> _tierUpAudio, _tierDownAudio;
  int _count = 0;  // of the slots in use
};

}  // namespace vexmo::events
