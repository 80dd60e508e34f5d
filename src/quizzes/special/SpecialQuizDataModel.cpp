#include "quizzes/special/SpecialQuizDataModel.h"

#include <algorithm>

#include "backend/HubModules.h"
#include "services/images/TextureDownloadUtils.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/TimeExtensions.h"

namespace vexmo::quizzes {

using namespace questions;
using services::TextureDownloadUtils;

namespace {

struct SpecialQuizEffectConfig {
  std::vector<std::string> QuizIds;

  static constexpr auto Fields() { return FieldTable(Field("QuizIds", &SpecialQuizEffectConfig::QuizIds)); }
};

bool IsKnownToMost(const QuestionDataModel& question) {
  return question.questionStatistics && question.questionStatistics->GetChosenOptionIndex() == AnswerIndex::Correct;
}

}  // namespace

std::string SpecialQuizDataModel::ToString() const {
  return fmt::format(
      "[SpecialQuizDataModel] valid: {} id: {} name: {} type: {} country score: {} numberOfPlayers: {} questions: {} "
      "finished: {}",
      IsValid() ? "True" : "False", quizId, name, type, std::ranges::count_if(questions, IsKnownToMost),
      numberOfPlayers, questions.size(), HasCompleted() ? "True" : "False");
}

bool SpecialQuizDataModel::IsValid() const {
  return !questions.empty() && std::ranges::all_of(questions, &QuestionDataModel::IsValid);
}

SpecialQuizType SpecialQuizDataModel::GetSpecialQuizType() const {
  if (type == "monthly") return SpecialQuizType::Monthly;
  return type == "special" ? SpecialQuizType::Special : SpecialQuizType::Invalid;
}

std::string SpecialQuizDataModel::GetExpiresInText() const {
  return services::TimeExtensions::GetExpiresInShortText(GetExpireTime());
}

float SpecialQuizDataModel::GetRankingPercentage() const {
  return numberOfPlayers > 0 ? float(ranking) / float(numberOfPlayers) : 0;
}

Colour SpecialQuizDataModel::GetColor() const { return ParseColour(color).value_or(Colour{}); }

bool SpecialQuizDataModel::ShowEffect() const {
  const auto config = backend::ClientProperty<SpecialQuizEffectConfig>("SpecialQuizEffectConfig");
  return std::ranges::count(config.QuizIds, quizId) > 0;
}

std::string SpecialQuizDataModel::GetCardImageUriForResolution() const {
  return TextureDownloadUtils::GetUriForResolution(cardImage);
}

bool SpecialQuizDataModel::HasOpponentAvatar() const {
  return !opponentAvatar.empty() && std::ranges::all_of(opponentAvatar, &BaseImageDataModel::IsValid);
}

std::string SpecialQuizDataModel::TryGetOpponentAvatarUrl() const {
  return TextureDownloadUtils::GetUriForResolution(opponentAvatar);
}

account::VexmoUser SpecialQuizDataModel::GetOpponentUser() const {
  account::VexmoUser country;
  country.userId = OpponentUserId;
  country.username = opponentName.empty() ? services::ScriptLocalization::COUNTRY_NAME() : opponentName;
  country.avatarCode = HasOpponentAvatar() ? TryGetOpponentAvatarUrl() : services::VXLanguageHelper::GetCurrentLocale();
  return country;
}

int SpecialQuizDataModel::GetCustomAnswerIndexForIndex(int position) const {
  const auto place = size_t(position);
  if (_customConfig && place < _customConfig->Answers.size()) return _customConfig->Answers[place].Index;
  if (place >= questions.size() || !questions[place].questionStatistics) return AnswerIndex::Correct;
  return questions[place].questionStatistics->GetChosenOptionIndex();
}

int SpecialQuizDataModel::TryGetCurrentRoundIndex() const {
  return HasProgress() ? GetAnswersCount() / QuestionsPerRound : -1;
}

QuestionList SpecialQuizDataModel::GetQuestionsForRound(int roundIndex) const {
  if (roundIndex < 0 || roundIndex >= int(questions.size()) / QuestionsPerRound) {
    Log::Error("[ClassicSpecialGameViewModel] Invalid roundIndex: {} or questions model - count: {}", roundIndex,
               questions.size());
    return {};
  }
  const auto first = questions.begin() + roundIndex * QuestionsPerRound;
  return {first, first + QuestionsPerRound};
}

CategoryDataModel SpecialQuizDataModel::GetCategoryForRound(int roundIndex) const {
  CategoryDataModel category("", name, color);
  for (const QuestionDataModel& question : GetQuestionsForRound(roundIndex)) category.questions.push_back({{question}});
  return category;
}

}  // namespace vexmo::quizzes
