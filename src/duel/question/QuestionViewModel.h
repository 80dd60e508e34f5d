#pragma once

#include <array>

#include "account/VexmoUser.h"
#include "duel/GameBehaviourType.h"
#include "multiplayer/rooms/IRoom.h"
#include "questions/models/AnswerDataModel.h"
#include "questions/models/CategoryDataModel.h"
#include "ui/views/IViewModel.h"

namespace vexmo::duel {

class IRoundManager;

// A round as it is put to the player.
struct QuestionViewModel : ui::IViewModel {
  using Alternatives = std::array<std::string, questions::AnswerIndex::Count>;

  GameBehaviourType Type = GameBehaviourType::Invalid;
  questions::QuestionList Questions;
  questions::BaseCategoryDataModel Category;
  int QuestionRoundIndex = 0;  // of the first one to show: above 0 in a turn that is taken up again
  account::CosmeticsData OpponentCosmeticsData;
  std::vector<questions::AnswerDataModel> OpponentAnswers;
  bool HideAnswerPercentages = false;

  // Of the round at which the manager stands. Without questions when the game lacks it.
  static std::shared_ptr<QuestionViewModel> ForDuel(const multiplayer::IRoom& room, const IRoundManager& manager);

  void SetQuestions(questions::QuestionList questions);
  const std::string& CategoryId() const { return Category.id; }
  const std::string& CategoryName() const { return Category.name; }
  Colour CategoryColor() const { return Category.GetColor(); }
  std::string ToString() const;
  bool IsValid() const;

  Alternatives GetAnswerAlternatives(int questionIndex) const;  // the right one first
  Alternatives GetRandomAnswerAlternatives(int questionIndex) const;
  int GetAnswerIndex(const std::string& text, int questionIndex) const;  // the first with this text, or -1
  std::optional<int> GetOpponentChoice(int questionIndex) const;         // none for a time-out too

 private:
  std::vector<Alternatives> _randomAnswerAlternatives;
};

}  // namespace vexmo::duel
