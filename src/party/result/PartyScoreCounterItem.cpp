/*
 * Plays one score line: the text fades in first, and only then does the line count, up to the
 * multiplier for tickets or else through the points with ticks.
 */
#include "party/result/PartyScoreCounterItem.h"

namespace vexmo::party {

Routine PartyScoreCounterItem::ShowScore(PartyScoreCounterData data) {
  _text->Content = data.Text;
  co_await Tween::Alpha(*_canvasGroup, 1, FadeInDuration).From(0);
  if (data.Type == PartyScoreCounterData::ScoreType::Tickets)
    co_await _scoreDisplay->CountUpMultipliers(data.Multipliers, CountUpDuration);
  else
    co_await _scoreDisplay->AddScore(data.Score, CountUpDuration, 0, true);
}

const Register<PartyScoreCounterItem> registered;

}  // namespace vexmo::party
