/*
 * Keeps a whole-number sum and shows it with a sign chosen by the display type, counting up in
 * routines that can be awaited or left to run alongside others.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "engine/core/Enumeration.h"

namespace vexmo::party {

enum class ScoreDisplayType { None, Plus, Multiplier, Total };
// The unnamed parameter only selects the overload by type. A new kind needs its name here too, to
// be in the table.
constexpr auto Enumerators(ScoreDisplayType) {
  using enum ScoreDisplayType;
  return std::to_array<std::pair<std::string_view, ScoreDisplayType>>(
      {{"None", None}, {"Plus", Plus}, {"Multiplier", Multiplier}, {"Total", Total}});
}

// A number that counts up, behind the sign of its kind.
class PartyScoreCounterDisplay : public Component {
 public:
  void SetScore(int score);
  Routine AddScore(int score, float duration, float delay, bool playsAudio);
  Routine AddMultipliedScore(int score, int multipliers, float duration, float delay);  // in so many equal steps
  Routine CountUpMultipliers(int multipliers, float duration);

  static constexpr auto Fields() {
    using D = PartyScoreCounterDisplay;
    return FieldTable(Field("text", &D::_scoreText), Field("type", &D::_displayType));
  }

 private:
  void SetText(int value);

  Ref<Text> _scoreText;
  ScoreDisplayType _displayType = ScoreDisplayType::None;
  // The sum that a running AddScore is heading for, not always the number on screen.
  int _currentValue = 0;
};

}  // namespace vexmo::party
