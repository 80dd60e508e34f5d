/*
 * Prepares the questions and categories of a level for the base container, working on copies so
 * that the shared game data stays as it was fetched.
 */
#include "solo/single/level/LevelQuestionContainer.h"

namespace vexmo::solo {

constexpr const char* RoomId = "1";
constexpr int RoundIndex = 1;

void LevelQuestionContainer::InitLevel(SingleModeGameData& gameData) {
  _gameData = gameData;
  questions::QuestionList own = gameData.Questions.value();
  // The count is held between one and what was fetched: of 10 questions a level asking 7 keeps 7,
  // one asking 0 keeps 1, and 3 fetched stay 3.
  own.resize(std::min(own.size(), size_t(std::max(gameData.LevelConfig.questionCount, 1))));
  questions::CategoryList categories(gameData.CategoryData.begin(), gameData.CategoryData.end());
  for (auto& category : categories) std::ranges::replace(category.name, '\n', ' ');
  Init(RoomId, RoundIndex, std::move(own), std::move(categories), true);
}

void LevelQuestionContainer::DownloadPictures() {
  _card->Downloads().TryDownloadAllImageQuestionsForRound(_questions, RoomId, RoundIndex, true);
}

void LevelQuestionContainer::ShowCategoryOf(const questions::QuestionDataModel& question) {
  _card->Front().SetContent(
      questions::CardStack::CategoryOrFirst(_categoriesData, question, "Using fallback category in SingleMode"));
}

}  // namespace vexmo::solo
