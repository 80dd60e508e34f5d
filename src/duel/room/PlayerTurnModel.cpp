/*
 * Derives what the overview of a duel shows for a round: a score and a played flag from one
 * player's answers, and a status for each half from the game status and whose turn it is.
 */
#include "duel/room/PlayerTurnModel.h"

#include <algorithm>

namespace vexmo::duel {

using questions::AnswerDataModel;
using questions::AnswerIndex;
using Status = ClassicGameStatusEnum;

int PlayerTurnModel::GetScore() const {
  return int(std::ranges::count(Answers, AnswerIndex::Correct, &AnswerDataModel::index));
}

bool PlayerTurnModel::IsRoundPlayed() const {
  return std::ranges::any_of(Answers, [](const AnswerDataModel& answer) { return answer.index != AnswerIndex::None; });
}

RoundStatus FullRoundModel::PlayerAStatus(bool isLocalUserTurn) const {
  if (!isLocalUserTurn) return RoundStatus::None;
  if (gameStatus == Status::TimedOut) return RoundStatus::TimedOut;
  return ClassicGameStatus::CanBePlayed(gameStatus) ? RoundStatus::YourMove : RoundStatus::None;
}

RoundStatus FullRoundModel::PlayerBStatus(bool isLocalUserTurn) const {
  if (gameStatus == Status::OnGoing || gameStatus == Status::RandomWaiting)
    return isLocalUserTurn ? RoundStatus::Hidden : RoundStatus::Playing;
  // With the same flag, a timeout marks just one half: this one if the turn was the opponent's,
  // otherwise A's.
  return gameStatus == Status::TimedOut && !isLocalUserTurn ? RoundStatus::TimedOut : RoundStatus::None;
}

}  // namespace vexmo::duel
