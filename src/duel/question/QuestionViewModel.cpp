/*
 * Turns a room and its round manager into the round that is put to the player, and looks things up
 * in it by question index. ForDuel picks the category by round and option, and SetQuestions
 * shuffles the answers once, so that repeated calls for a question give the same order. Questions,
 * shuffled answers and the opponent's answers are parallel lists: one index must mean the same
 * question throughout.
 */
#include "duel/question/QuestionViewModel.h"

#include "duel/room/ClassicRoomExtensions.h"
#include "duel/turn/IRoundManager.h"
#include "engine/core/Random.h"
#include "questions/models/QuestionsDataModel.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::duel {

using questions::QuestionList;
namespace {

QuestionList QuestionsOf(const questions::CategoryDataModel& category) {
  QuestionList list;
  for (const auto& position : category.questions) {
    const auto* question = DuelQuestions::GetShownVariant(position);
    // An empty question stands in for one without a shown variant. Leaving it out would shift the
    // later questions away from the opponent's answers, which are found by the same index.
    list.push_back(question ? *question : questions::QuestionDataModel());
  }
  return list;
}

}  // namespace

std::shared_ptr<QuestionViewModel> QuestionViewModel::ForDuel(const multiplayer::IRoom& room,
                                                              const IRoundManager& manager) {
  auto model = std::make_shared<QuestionViewModel>();
  model->Type = GameBehaviourType::ClassicDefault;
  model->QuestionRoundIndex = manager.RoundQuestionIndex();
  model->OpponentAnswers = Duel::GetOpponentAnswersForRound(room, manager.RoundIndex());
  if (auto opponent = Duel::GetOpponent(room)) model->OpponentCosmeticsData = opponent->GetCosmeticsData();

  const auto game = Duel::GetQuestionsData(room);
  const size_t round = manager.RoundIndex(), option = manager.GetCurrentCategory();
  // An index below zero becomes huge as a size_t and fails these tests as well. The model then
  // goes out with its type, index and opponent data but no category or questions.
  if (round < game.rounds.size() && option < game.rounds[round].categories.size()) {
    model->Category = game.rounds[round].categories[option];
    model->SetQuestions(QuestionsOf(game.rounds[round].categories[option]));
  }
  return model;
}

void QuestionViewModel::SetQuestions(QuestionList questions) {
  Questions = std::move(questions);
  for (int question = 0; question < int(Questions.size()); ++question)
    Random::Shuffle(_randomAnswerAlternatives.emplace_back(GetAnswerAlternatives(question)));
}

std::string QuestionViewModel::ToString() const {
  std::string text = "[QuestionViewModel] Category: " + CategoryName() + " : ";
  for (size_t place = 0; place < Questions.size(); ++place)
    text += fmt::format("Q{}: {}  | ", place, Questions[place].question);
  return text;
}

bool QuestionViewModel::IsValid() const {
  return std::ranges::all_of(Questions, &questions::QuestionDataModel::IsValid);
}

QuestionViewModel::Alternatives QuestionViewModel::GetAnswerAlternatives(int questionIndex) const {
  // The cast sends -1 past the end too, so one comparison covers both sides of the range.
  if (size_t(questionIndex) >= Questions.size())
    throw std::out_of_range(fmt::format("No answer alternatives existed for index {}", questionIndex));
  const auto& question = Questions[questionIndex];
  return {question.correct, question.wrong1, question.wrong2, question.wrong3};
}

QuestionViewModel::Alternatives QuestionViewModel::GetRandomAnswerAlternatives(int questionIndex) const {
  if (size_t(questionIndex) >= _randomAnswerAlternatives.size())
    throw std::out_of_range(fmt::format("No answer random alternatives existed for index {}", questionIndex));
  return _randomAnswerAlternatives[questionIndex];
}

int QuestionViewModel::GetAnswerIndex(const std::string& text, int questionIndex) const {
  const Alternatives alternatives = GetAnswerAlternatives(questionIndex);
  // With equal texts the lowest place wins: among 4, 3, 5, 4 the text 4 gives 0, the right answer.
  const auto found = std::ranges::find(alternatives, text);
  return found == alternatives.end() ? questions::AnswerIndex::None : int(found - alternatives.begin());
}

std::optional<int> QuestionViewModel::GetOpponentChoice(int questionIndex) const {
  // Two cases give none: the opponent's list stops before this question, or it holds an entry
  // without a valid index.
  if (size_t(questionIndex) >= OpponentAnswers.size() || !OpponentAnswers[questionIndex].HasValidIndex())
    return std::nullopt;
  return OpponentAnswers[questionIndex].index;
}

}  // namespace vexmo::duel
