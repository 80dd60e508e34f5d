#pragma once

#include <optional>
#include <vector>

#include "account/VexmoUser.h"
#include "duel/room/ClassicGameStatus.h"
#include "questions/models/AnswerDataModel.h"
#include "questions/models/CategoryDataModel.h"

namespace vexmo::duel {

// A round as one player played it.
struct PlayerTurnModel {
  static constexpr int NoCategoryOption = -1;

  account::VexmoUser User;
  int CategoryOptionIndex = NoCategoryOption;  // among those that the round offered
  int RoundIndex = 0;
  std::vector<questions::AnswerDataModel> Answers;

  int GetScore() const;
  bool IsRoundPlayed() const;  // at least in part
};

// What a player's half of a round says in the overview, in place of answers.
enum class RoundStatus { Hidden, YourMove, Playing, TimedOut, GaveUp, None };

// A round of both: A is this device's player.
struct FullRoundModel {
  ClassicGameStatusEnum gameStatus = ClassicGameStatusEnum::NotSet;
  std::optional<PlayerTurnModel> playerATurn;
  std::optional<PlayerTurnModel> playerBTurn;
  std::optional<questions::CategoryDataModel> Category;

  RoundStatus PlayerAStatus(bool isLocalUserTurn) const;
  RoundStatus PlayerBStatus(bool isLocalUserTurn) const;
};

using FullRounds = std::vector<std::optional<FullRoundModel>>;  // none stands for one that nobody has played

}  // namespace vexmo::duel
