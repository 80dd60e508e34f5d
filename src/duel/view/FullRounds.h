#pragma once

#include "duel/room/PlayerTurnModel.h"
#include "multiplayer/rooms/IRoom.h"

namespace vexmo::quizzes {
class SpecialQuizDataModel;
}

namespace vexmo::duel {

class ClassicRoundManager;
class IRoundManager;

// The rounds up to the current one, with the answers that haven't been sent yet. None stands for one that nobody has
// played.
using FullRounds = std::vector<std::optional<FullRoundModel>>;

// Throws std::out_of_range for a turn of a round that the manager hasn't reached.
FullRounds GetFullRounds(const multiplayer::IRoom& room, const ClassicRoundManager& manager);
FullRounds GetFullRounds(const quizzes::SpecialQuizDataModel& quiz, const IRoundManager& manager);

// What the player's country answers in a round.
std::vector<questions::AnswerDataModel> GetOpponentAnswers(const quizzes::SpecialQuizDataModel& quiz, int roundIndex);

}  // namespace vexmo::duel
