#include "server/content/QuestionPool.h"

#include <algorithm>

#include "server/core/Limits.h"

namespace vexmo::server {

using namespace connector;

namespace {

struct StoredQuestion {
  int id = 0;
  std::string question, correct;
  std::vector<std::string> wrong;
  int percentCorrect = 0;

  static constexpr auto Fields() {
    using Q = StoredQuestion;
    return FieldTable(Field("id", &Q::id), Field("question", &Q::question), Field("correct", &Q::correct),
                      Field("wrong", &Q::wrong), Field("percentCorrect", &Q::percentCorrect));
  }
};

// The questions of a month's days are chosen in the property that the game reads too.
struct DailyQuestions {
  struct Month {
    std::string categoryId;
    std::vector<int> questionIds;

    static constexpr auto Fields() {
      return FieldTable(Field("categoryId", &Month::categoryId), Field("questionIds", &Month::questionIds));
    }
  };
  std::vector<Month> events;

  static constexpr auto Fields() { return FieldTable(Field("events", &DailyQuestions::events)); }
};

QuestionWithDifficulty ToRecord(const StoredQuestion& stored) {
  QuestionWithDifficulty question;
  question.id = question.RevisionId = stored.id;
  question.Type = "TEXT";
  question.Question = stored.question;
  question.Correct = stored.correct;
  auto wrong = stored.wrong;
  wrong.resize(3);
  question.Wrong1 = wrong[0];
  question.Wrong2 = wrong[1];
  question.Wrong3 = wrong[2];
  question.Stats.emplace().PercentCorrect = stored.percentCorrect;
  return question;
}

}  // namespace

QuestionPool::QuestionPool(const Handlers& handlers) {
  for (const auto& [name, text] : handlers.DataFiles("questions")) {
    const auto category = ParseInteger(name);
    Questions& questions = _questions[category ? std::to_string(*category) : name];
    for (const auto& stored : FromText<std::vector<StoredQuestion>>(text, name)) questions.push_back(ToRecord(stored));
    if (category) _mixed.insert(_mixed.end(), questions.begin(), questions.end());
  }
  for (const auto& month : handlers.DataFile<DailyQuestions>("properties/DailyQuestionConfig.json").events) {
    const std::set<int> ids(month.questionIds.begin(), month.questionIds.end());
    Questions& questions = _questions[month.categoryId];
    questions.clear();
    std::ranges::copy_if(_mixed, std::back_inserter(questions),
                         [&](const auto& each) { return ids.contains(each.id); });
  }
}

std::vector<QuestionWithDifficulty> QuestionPool::Draw(const QuestionsWithDifficulty& wanted, std::set<int>& seen,
                                                       Chance& chance) const {
  Require(wanted.QuestionCount > 0, "no questions are wanted");
  const auto found = _questions.find(wanted.Tag.value_or(std::to_string(wanted.CategoryId)));
  Questions drawn = found == _questions.end() ? _mixed : found->second;
  chance.Shuffle(drawn);
  std::ranges::stable_sort(drawn, {}, [&](const QuestionWithDifficulty& question) {
    const int64_t level = question.Stats->PercentCorrect;
    const int64_t distance = std::max<int64_t>({wanted.QuestionLevel.From - level, level - wanted.QuestionLevel.To, 0});
    return std::pair(seen.contains(question.RevisionId), distance);
  });
  drawn.resize(std::min(drawn.size(), size_t(wanted.QuestionCount)));
  for (const QuestionWithDifficulty& question : drawn) seen.insert(question.RevisionId);
  return drawn;
}

}  // namespace vexmo::server
