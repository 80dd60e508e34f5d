// The rounds of a duel as its overview shows them: what the room tells, and the turn that it hasn't heard of yet.

#include "account/VexmoUserExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/turn/ClassicRoundManager.h"
#include "questions/models/QuestionsDataModel.h"

namespace vexmo::duel {

using questions::AnswerDataModel;
using questions::QuestionsDataModel;
namespace {

void AddUnsentTurns(std::vector<PlayerTurnModel>& turns, const account::VexmoUser& player,
                    const QuestionsDataModel& game, const ClassicRoundManager& manager) {
  // A second payload counts only beside a first one: without a first, no unsent turn is added.
  if (!manager.GetFirstTurnPayload()) return;
  for (const SubmitAnswersPayload* unsent : {manager.GetFirstTurnPayload(), manager.GetSecondTurnPayload()}) {
    // A negative round is left out here, as GetFullRounds would throw for it.
    if (!unsent || unsent->RoundIndex < 0) continue;
    const auto isOwn = [&](const PlayerTurnModel& told) {
      return told.RoundIndex == unsent->RoundIndex && told.User.userId == player.userId;
    };
    if (std::ranges::any_of(turns, isOwn)) continue;  // another device was faster, and only the first one counts
    // The player's own turns of this round are ruled out by now, so a hit is the opponent's, and
    // both halves share its category. With no hit, the manager's current choice counts.
    const auto opening = std::ranges::find(turns, unsent->RoundIndex, &PlayerTurnModel::RoundIndex);
    PlayerTurnModel turn{
        .User = player,
        .CategoryOptionIndex = opening != turns.end() ? opening->CategoryOptionIndex : manager.GetCurrentCategory(),
        .RoundIndex = unsent->RoundIndex};
    for (const Answer& answer : unsent->Answers)
      turn.Answers.push_back(
          {.questionId = answer.QuestionRevisionId,
           .index = answer.AnswerIndex,
           .questionIndex = AnswerDataModel::GetQuestionGlobalIndex(game, answer.QuestionRevisionId)});
    turns.push_back(std::move(turn));
  }
}

}  // namespace

FullRounds ClassicRoundManager::GetFullRounds() const {
  const multiplayer::RoomPtr room = Room();
  if (!room) return {};
  const account::VexmoUser player = account::VexmoUserExtensions::GetLocalUser();
  const QuestionsDataModel game = Duel::GetQuestionsData(*room);
  std::vector<PlayerTurnModel> turns = GetAllPlayedTurns();
  AddUnsentTurns(turns, player, game, *this);

  // One slot for each round up to the current one: at _roundIndex 2 there are three. A slot that
  // no turn reaches stays empty.
  FullRounds rounds(_roundIndex + 1);
  for (PlayerTurnModel& turn : turns) {
    if (turn.RoundIndex < 0 || turn.RoundIndex > _roundIndex)
      throw std::out_of_range(fmt::format("TryGetFullRounds - Trying to add round {} when GameBehaviour is on {}",
                                          turn.RoundIndex, _roundIndex));
    auto& round = rounds[turn.RoundIndex];
    if (!round) round = FullRoundModel{.gameStatus = GetGameStatus()};
    // The casts turn a negative index into a huge one, so a category index of -1 fails the size
    // check like one that is too high, and Category is left as it was.
    if (size_t(turn.RoundIndex) < game.rounds.size()) {
      const auto& offered = game.rounds[turn.RoundIndex].categories;
      if (size_t(turn.CategoryOptionIndex) < offered.size()) round->Category = offered[turn.CategoryOptionIndex];
    }
    auto& half = turn.User.userId == player.userId ? round->playerATurn : round->playerBTurn;
    // Moved last, since the round, category and user are read from the turn before. A later turn
    // of the same player and round replaces the earlier one.
    half = std::move(turn);
  }
  return rounds;
}

}  // namespace vexmo::duel
