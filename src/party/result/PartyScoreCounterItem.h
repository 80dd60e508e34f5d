#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "party/result/PartyScoreCounterDisplay.h"

namespace vexmo::party {

struct PartyScoreCounterData {
  enum class ScoreType { Standard, Tickets };

  std::string Text;
  int Score = 0;
  ScoreType Type = ScoreType::Standard;
  int Multipliers = 1;
};

// One line of a round's result: it fades in, then counts its points or its multiplier up.
class PartyScoreCounterItem : public Component {
 public:
  float CountUpDuration = 0.6f;
  float FadeInDuration = 0.4f;

  Routine ShowScore(PartyScoreCounterData data);

  static constexpr auto Fields() {
    using I = PartyScoreCounterItem;
    return FieldTable(Field("score", &I::_scoreDisplay), Field("text", &I::_text), Field("group", &I::_canvasGroup));
  }

 private:
  Ref<PartyScoreCounterDisplay> _scoreDisplay;
  Ref<Text> _text;
  Ref<CanvasGroup> _canvasGroup;
};

}  // namespace vexmo::party
