#pragma once

#include <memory>
#include <vector>

#include "party/model/PartyAnswerData.h"

namespace vexmo::party {

class PartyParticipant;

// One player's answers in a round. A question that isn't answered yet counts as wrong.
class PartyGamePlayerData {
 public:
  explicit PartyGamePlayerData(std::vector<PartyAnswerData> answers, std::shared_ptr<PartyParticipant> player = nullptr)
      : _answerData(std::move(answers)), _player(std::move(player)) {}

  const std::shared_ptr<PartyParticipant>& GetPlayer() const { return _player; }  // none for the local player

  int GetQuestionCount() const { return int(_answerData.size()); }
  const PartyAnswerData& GetAnswerData(int index) const { return _answerData.at(index); }
  void SetAnswerData(int index, const PartyAnswerData& answer) { _answerData.at(index) = answer; }
  int GetAnswerIndex(int index) const { return GetAnswerData(index).answerIndex; }
  bool GetCorrect(int index) const { return GetAnswerData(index).correct; }
  int GetScoreForQuestion(int index) const { return GetAnswerData(index).score; }

  int GetAccumulatedScoreAtQuestion(int index) const;  // that one included
  int GetFinalScore() const { return GetAccumulatedScoreAtQuestion(GetQuestionCount() - 1); }
  float GetCorrectRatio() const;
  float GetTimerRatio() const;  // of the correct answers

 private:
  int CorrectCount() const;

  std::vector<PartyAnswerData> _answerData;
  std::shared_ptr<PartyParticipant> _player;
};

}  // namespace vexmo::party
