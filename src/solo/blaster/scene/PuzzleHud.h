#pragma once

#include "engine/motion/Tween.h"
#include "solo/blaster/StarRow.h"
#include "solo/blaster/scene/TargetRow.h"

namespace vexmo::solo {

// What stands above the board: the targets, the moves, the score with its stars, and a word of advice.
class PuzzleHud : public Component {
 public:
  void Init(const puzzle::Level& level);
  TargetRow& Targets() const { return *_targets; }
  void ShowMoves(int moves);
  void ShowScore(int score);
  void Say(const std::string& term);  // none: nothing

  static constexpr auto Fields() {
    using P = PuzzleHud;
    return FieldTable(Field("targets", &P::_targets), Field("moves", &P::_moves),
                      Field("movesColour", &P::_movesColour), Field("fewMovesColour", &P::_fewMovesColour),
                      Field("score", &P::_score), Field("bar", &P::_bar), Field("stars", &P::_stars),
                      Field("tip", &P::_tip));
  }

 private:
  void SetScore(float score);
  float ShareOfBar(float score) const { return score / float(std::max(_level.stars.back(), 1)); }

  Ref<TargetRow> _targets;
  Ref<Text> _moves, _score, _tip;
  Colour _movesColour, _fewMovesColour;
  Ref<Image> _bar;
  Ref<StarRow> _stars;  // as long as the bar

  puzzle::Level _level;
  float _shownScore = 0;
  Tween _counting;
};

}  // namespace vexmo::solo
