#pragma once

#include "account/CosmeticsData.h"

namespace vexmo::solo {

struct SingleModeAnswerData {
  int score = 0;
  int answerIndex = 0;
  bool correct = false;
  float timerNormVal = 0;  // the share of the time that was left
};

// Stands for either side of a level.
struct SingleModeParticipant {
  std::string Username() const { return "Quizzabelle"; }
  std::string AvatarCode() const { return "00000000"; }
  account::CosmeticsData GetCosmeticsData() const { return {AvatarCode(), nullptr}; }
  bool IsLocalUser() const { return false; }
};

// One player's answers in a level. A question without an answer counts 0.
struct SingleModeGamePlayerData {
  explicit SingleModeGamePlayerData(int questionCount) : AnswerData(std::max(questionCount, 0)) {}

  std::vector<std::optional<SingleModeAnswerData>> AnswerData;
  SingleModeParticipant Player;

  std::optional<SingleModeAnswerData> GetAnswerData(int questionIndex) const;
  int GetScoreForQuestion(int questionIndex) const;
  int GetAccumulatedScoreAtQuestion(int questionIndex) const;
  int GetFinalScore() const { return GetAccumulatedScoreAtQuestion(int(AnswerData.size()) - 1); }
};

}  // namespace vexmo::solo
