/*
 * Works out what the overview may tell of each player's scores. The opponent's total is summed
 * from the per-round results, so a hidden round adds 0 and can't be guessed from the total.
 */
#include "duel/stats/StatsViewModel.h"

namespace vexmo::duel {

const FullRoundModel* StatsViewModel::Round(int round) const {
  // The cast turns a negative index into a huge one, so one comparison covers both ends. The
  // pointer leads into FullRoundModels and lasts only as long as that entry.
  return size_t(round) < FullRoundModels.size() && FullRoundModels[round] ? &*FullRoundModels[round] : nullptr;
}

bool StatsViewModel::IsRoundPlayed(int round) const {
  const auto isPlayed = [](const std::optional<PlayerTurnModel>& turn) { return turn && turn->IsRoundPlayed(); };
  const FullRoundModel* model = Round(round);
  return model && (isPlayed(model->playerATurn) || isPlayed(model->playerBTurn));
}

int StatsViewModel::GetPlayerAScore() const {
  int score = 0;
  for (const auto& round : FullRoundModels)
    if (round && round->playerATurn) score += round->playerATurn->GetScore();
  return score;
}

int StatsViewModel::GetPlayerBScore() const {
  int score = 0;
  for (int round = 0; round < int(FullRoundModels.size()); ++round) score += GetPlayerBScoreForRound(round).value_or(0);
  return score;
}

std::optional<int> StatsViewModel::GetPlayerAScoreForRound(int round) const {
  const FullRoundModel* model = Round(round);
  // None means that the move is still to be made; a round without a turn otherwise gives 0.
  if (!model || (IsOpenDuelRound(round) && model->PlayerAStatus(IsLocalPlayerTurn) == RoundStatus::YourMove))
    return std::nullopt;
  return model->playerATurn ? model->playerATurn->GetScore() : 0;
}

std::optional<int> StatsViewModel::GetPlayerBScoreForRound(int round) const {
  const FullRoundModel* model = Round(round);
  if (!model || !model->playerBTurn) return std::nullopt;
  // Only the last round of a duel can be hidden: of three, the one with index 2.
  if (IsOpenDuelRound(round) && model->PlayerBStatus(IsLocalPlayerTurn) == RoundStatus::Hidden) return std::nullopt;
  return model->playerBTurn->GetScore();
}

}  // namespace vexmo::duel
