/*
 * Shows the state of a level in numbers, a bar and stars. Init has to come first, since the bar is
 * measured by the level's last star. ShowScore only starts a count, and SetScore runs at its
 * steps, so stars are earned as the count passes them.
 */
#include "solo/blaster/scene/PuzzleHud.h"

#include "services/texts/Localisation.h"

namespace vexmo::solo {

constexpr int FewMoves = 5;

void PuzzleHud::Init(const puzzle::Level& level) {
  _level = level;
  _targets->Show(level.targets);
  // The position is measured from the middle of the row. With stars at 100, 200 and 400 on a row
  // 600 wide, the first stands at -150 and the last at 300, the right end.
  for (int star = 0; star < std::ssize(level.stars); ++star)
    _stars->Star(star).Transform.AnchoredPosition.x =
        (ShareOfBar(float(level.stars[star])) - 0.5f) * _stars->Transform().Size().x;
  ShowMoves(level.moves);
  SetScore(0);
}

void PuzzleHud::ShowMoves(int moves) {
  // Writes the new number and compares the old one, so an unchanged count doesn't bounce.
  if (std::exchange(_moves->Content, std::to_string(moves)) == std::to_string(moves)) return;
  _moves->SetColour(moves <= FewMoves ? _fewMovesColour : _movesColour);
  Tween::StopAllOf(_moves->Object());
  Tween::Scale(_moves->Object(), 1, 0.25).From(1.3f);
}

void PuzzleHud::ShowScore(int score) {
  _counting.Stop();
  // Starts from the score on show, not from the last goal, so a count that is cut short doesn't
  // jump.
  _counting = Tween::Value(this, _shownScore, float(score), 0.5, &PuzzleHud::SetScore);
}

void PuzzleHud::SetScore(float score) {
  _shownScore = score;
  const int points = int(std::lround(score));
  _score->Content = std::to_string(points);
  _bar->SetFillAmount(std::min(ShareOfBar(score), 1.f));
  if (const int stars = _level.StarsFor(points); stars > _stars->Count()) _stars->Earn(stars - 1);
}

void PuzzleHud::Say(const std::string& term) {
  GameObject& bubble = *_tip->Object().Parent();
  bubble.SetActive(!term.empty());
  if (term.empty()) return;
  _tip->Content = services::Localisation::Text(term);
  Tween::Scale(bubble, 1, 0.3).From(0.6f).Ease(Ease::OutBack);
}

const Register<PuzzleHud> registered;

}  // namespace vexmo::solo
