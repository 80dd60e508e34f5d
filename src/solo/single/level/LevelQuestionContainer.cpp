#include "solo/single/level/LevelQuestionContainer.h"

#include "services/audio/GameSounds.h"
#include "tracking/Tracking.h"

namespace vexmo::solo {

using questions::AnswerIndex;
using services::GameSounds;

constexpr const char* RoomId = "1";
constexpr int RoundIndex = 1;

void LevelQuestionContainer::InitLevel(SingleModeGameData& gameData) {
  _gameData = gameData;
  questions::QuestionList own = gameData.Questions.value();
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

void LevelQuestionContainer::NoteAnswer(int answerIndex) {
  _isSettled = true;
  if (const auto* button = GetAnswerButtonByAnswerIndex(answerIndex))
    tracking::Tracking::TrackGuiInteractionAutoView(button->Name(),
                                                    answerIndex == AnswerIndex::Correct ? "Correct" : "Wrong");
  else
    GameSounds::PlayQuestionAnswerWrong();
}

void LevelQuestionContainer::OnAnswersShown(int) {
  if (!_isSettled) StartQuestionTimer();
}

void LevelQuestionContainer::StartQuestionTimer() {
  GameSounds::PlayQuestionTimerCountdown();
  _timerController->StartTimer(GetTimerDuration());
}

void LevelQuestionContainer::StopTimer() {
  if (_timerController && _timerController->IsRunning()) _timerController->StopTimer();
}

}  // namespace vexmo::solo
