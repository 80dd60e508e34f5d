/*
 * Shows a player's statistics, with a loader until Init has run for the first time; SetRating can
 * renew the rating alone.
 */
#pragma once

#include "engine/core/Culture.h"
#include "social/widgets/OutcomeCharts.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::social {

struct ProfileViewModel;

// The duels of a player in numbers, on the back of the card.
class ProfileClassicStatsController : public Component {
 public:
  void Init(const ProfileViewModel& model);
  void SetRating(int rating) { _scoreText->Content = Culture::Grouped(rating); }

  void OnEnable() override;

  static constexpr auto Fields() {
    using C = ProfileClassicStatsController;
    return FieldTable(Field("won", &C::_gamesWonText), Field("played", &C::_gamesPlayedText),
                      Field("average", &C::_averageScoreText), Field("perfect", &C::_perfectGamesText),
                      Field("score", &C::_scoreText), Field("charts", &C::_charts), Optional("loader", &C::_loader));
  }

 private:
  Ref<Text> _gamesWonText, _gamesPlayedText, _averageScoreText, _perfectGamesText, _scoreText;
  Ref<OutcomeCharts> _charts;
  // Optional in the template, so it may be null and is checked before each use.
  Ref<ui::LoaderSmall> _loader;
  // Set by the first Init and not cleared, so a later OnEnable keeps the loader hidden.
  bool _initialized = false;
};

}  // namespace vexmo::social
