/*
 * Turns the status and the scores of a duel into the win mark, score and result of its card. A
 * missing player counts as 0 points throughout.
 */
#include "shell/home/duels/DuelOutcome.h"

#include "engine/core/Culture.h"
#include "services/texts/Localisation.h"

namespace vexmo::shell {

namespace {

using duel::ClassicGameStatusEnum;
using services::Localisation;

int ScoreOf(const std::optional<account::VexmoUser>& player) { return player ? player->score : 0; }

}  // namespace

bool DuelOutcome::IsWon(const duel::HomeViewGameData& game) {
  // More points alone are no win: a duel that timed out or was given up is never one, whatever the
  // score.
  return game.CellType == duel::ClassicCellType::Completed && game.GameStatus == ClassicGameStatusEnum::Finished &&
         ScoreOf(game.LocalUser) > ScoreOf(game.OpponentUser);
}

std::string DuelOutcome::ScoreText(const duel::HomeViewGameData& game, int hiddenPoints) {
  // With 12 points against 20, of which 7 are hidden, this reads "12 - 13".
  return fmt::format("{} - {}", ScoreOf(game.LocalUser), ScoreOf(game.OpponentUser) - hiddenPoints);
}

std::string DuelOutcome::ResultText(const duel::HomeViewGameData& game) {
  switch (game.GameStatus) {
    case ClassicGameStatusEnum::Finished:
      // IsWon also asks for the Completed cell type, so this method is meant for completed games
      // only, as the card's InfoText calls it.
      if (IsWon(game)) return Culture::UpperCase(Localisation::Text("you_won"));
      return ScoreOf(game.LocalUser) == ScoreOf(game.OpponentUser) ? Localisation::Text("GAMES_TIE")
                                                                   : Localisation::Text("GAME_YOU_LOST");
    case ClassicGameStatusEnum::TimedOut:
      // The time ran out for the one whose turn it was.
      return game.IsLocalUserTurn ? Localisation::Text("YOU_TIMED_OUT") : Localisation::Text("OPPONENT_TIMED_OUT");
    case ClassicGameStatusEnum::GiveUp:
      return game.DidLocalUserGiveUp ? Localisation::Text("YOU_GAVE_UP") : Localisation::Text("OPPONENT_GAVE_UP");
    default:
      // Any other status has no words, and the card then hides the container of its info.
      return {};
  }
}

}  // namespace vexmo::shell
