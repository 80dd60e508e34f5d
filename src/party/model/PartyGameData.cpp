/*
 * Sets up a round with blank answers for the local player and random opponents from the room, then
 * ranks the local player by comparing running scores.
 */
#include "party/model/PartyGameData.h"

#include "engine/core/Random.h"
#include "party/model/PartyScoreHelper.h"

namespace vexmo::party {

PartyGameData::PartyGameData(PartyParticipants participants, int questionCount, int timerScore)
    : _local(std::vector<PartyAnswerData>(std::max(questionCount, 0))) {
  // The local player goes first, or they could take an opponent's seat. The shuffle precedes the
  // cut, so that of 9 others a random 4 remain, not the first 4.
  std::erase_if(participants, [](const auto& each) { return each->IsLocalUser(); });
  Random::Shuffle(participants);
  if (participants.size() > numOpponents) participants.resize(numOpponents);
  for (const auto& opponent : participants) {
    const PartyPlayerState& skill = opponent->State;
    _opponents.emplace_back(
        PartyScoreHelper::CreateOpponentGameWithSkill(questionCount, skill.CorrectRatio, skill.TimeRatio, timerScore),
        opponent);
  }
}

const PartyGamePlayerData* PartyGameData::GetOpponent(int index) const {
  return index >= 0 && index < std::ssize(_opponents) ? &_opponents[index] : nullptr;
}

std::shared_ptr<PartyParticipant> PartyGameData::User(int index) const {
  const PartyGamePlayerData* opponent = GetOpponent(index);
  return opponent ? opponent->GetPlayer() : nullptr;
}

int PartyGameData::GetPositionForLocalPlayerForQuestion(int questionIndex) const {
  const int score = _local.GetAccumulatedScoreAtQuestion(questionIndex);
  // Only a higher score counts as ahead: 30 points against 40, 30, 20 and 10 give place 2.
  const auto isAhead = [&](const PartyGamePlayerData& each) {
    return each.GetAccumulatedScoreAtQuestion(questionIndex) > score;
  };
  return 1 + int(std::ranges::count_if(_opponents, isAhead));
}

}  // namespace vexmo::party
