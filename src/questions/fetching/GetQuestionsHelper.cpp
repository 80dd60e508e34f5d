/*
 * Asks the question supply for more questions than a level will play, and turns the response into
 * one list. GetQuestions drives this: GetQuestionsWithDifficulty sends the request with the range
 * from GetDifficultyWindow, then SortResponseQuestions samples each category and maps it.
 * ReportAnswer sends answers back to the same supply. The random category draw stands apart and
 * shares one pool across the process, so its result depends on earlier calls.
 */
#include "questions/fetching/GetQuestionsHelper.h"

#include <algorithm>

#include "backend/HubModules.h"
#include "backend/questions/QuestionMethods.h"
#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "platform/Device.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::questions {

namespace {

using Fetched = std::vector<connector::QuestionWithDifficulty>;
using Ids = std::vector<std::string>;

constexpr int FetchedPerPlayed = 5;
constexpr size_t EasiestDropped = 5;  // from the reserve
constexpr float LowestHandicap = 0.2f;
constexpr int LastDrawnCategory = 20;
constexpr int NeverDrawnCategory = 18;

Ids DrawnCategories() {
  Ids ids;
  for (int id = 1; id <= LastDrawnCategory; ++id)
    if (id != NeverDrawnCategory) ids.push_back(std::to_string(id));
  return ids;
}

// Starts out full and lives as long as the process; GetRandomCategoryIds shrinks and refills it.
struct CategoryPool {
  Ids ids = DrawnCategories();
};

void Remove(Ids& ids, const Ids& unwanted) {
  std::erase_if(ids, [&](const std::string& id) { return std::ranges::count(unwanted, id) > 0; });
}

int PercentCorrect(const connector::QuestionWithDifficulty& question) {
  // A question without statistics counts as one that nobody gets right, so it sorts to the hard
  // end.
  return question.Stats ? question.Stats->PercentCorrect : 0;
}

// Sorts from easy to hard, picks at even steps and puts the rest behind as a reserve. With count 3
// and 15 questions the step is 5: places 0, 5 and 10 are picked, and of the 12 others the 5
// easiest are dropped and 7 shuffled, which leaves 10.
Fetched Sample(Fetched questions, size_t count) {
  std::ranges::stable_sort(questions, std::greater(), PercentCorrect);
  // A zero count must leave here, as the step below divides by it.
  if (count == 0 || questions.size() < count) return questions;

  const size_t step = (questions.size() + count - 1) / count;
  Fetched picked, reserve;
  for (size_t place = 0; place < questions.size(); ++place)
    (place % step == 0 ? picked : reserve).push_back(std::move(questions[place]));

  // Rounding the step up can pick too few, never too many. With count 4 and 6 questions the step
  // is 2, and places 0, 2 and 4 give 3; the hardest one left, place 5, fills the gap.
  const auto hardest = reserve.end() - (count - picked.size());
  picked.insert(picked.end(), hardest, reserve.end());
  reserve.erase(hardest, reserve.end());

  if (reserve.size() > EasiestDropped) reserve.erase(reserve.begin(), reserve.begin() + EasiestDropped);
  Random::Shuffle(reserve);
  picked.insert(picked.end(), reserve.begin(), reserve.end());
  return picked;
}

}  // namespace

Promise<QuestionList> GetQuestionsHelper::GetQuestions(const IQuestionGroup& group, const std::vector<int>& categoryIds,
                                                       float handicap, int minimumSpan) {
  Log::Information("Get Questions...");
  if (!platform::Device::Get().IsOnline()) ui::ShowNotice(Terms::ERROR_NO_INTERNET_TITLE());  // else it seems to hang
  // The callback takes a copy of the count, so it doesn't need the group when the response comes.
  return GetQuestionsWithDifficulty(group, categoryIds, handicap, minimumSpan)
      .Then([count = group.GetQuestionCount()](const Response& response) {
        return SortResponseQuestions(count, response);
      })
      .Catch([](const std::exception& error) { Log::Error("Failed to get questions. {}", error.what()); });
}

Promise<GetQuestionsHelper::Response> GetQuestionsHelper::GetQuestionsWithDifficulty(const IQuestionGroup& group,
                                                                                     std::vector<int> categoryIds,
                                                                                     float handicap, int minimumSpan) {
  try {
    const int wanted = group.GetQuestionCount() * FetchedPerPlayed;
    if (wanted < 1 || categoryIds.empty()) throw std::invalid_argument("Questions to fetch must be higher than zero");
    auto* supply = backend::FindModule<backend::QuestionMethods>();
    if (!supply) throw std::logic_error("There is no connection to the question supply");

    // Cuts surplus categories, so that none asks for zero questions. A level of 3 wants 15; with 2
    // categories each asks for 15 / 2 = 7.
    const int categories = std::min(int(categoryIds.size()), wanted);
    categoryIds.resize(categories);
    const connector::DifficultyLevel window = GetDifficultyWindow(group, handicap, minimumSpan);
    return supply->GetQuestionsWithDifficulty(services::VXLanguageHelper::GetCurrentLocale(), categoryIds,
                                              group.GetQuestionType(), std::vector(categories, wanted / categories),
                                              window.From, window.To);
  } catch (const std::logic_error&) {
    // Both checks above throw kinds of std::logic_error, so callers meet them as a rejected
    // promise.
    return Promise<Response>::Rejected(std::current_exception());
  }
}

connector::DifficultyLevel GetQuestionsHelper::GetDifficultyWindow(const IQuestionGroup& group, float handicap,
                                                                   int minimumSpan) {
  const auto toShare = [factor = std::clamp(handicap, LowestHandicap, 1.f)](int difficulty) {
    return 100 - int(factor * float(std::clamp(difficulty, 0, 100)));
  };
  // The hardest question has the lowest share, so the maximum gives the start. Difficulties 20 to
  // 80 become 20 to 80 with a handicap of 1, and 60 to 90 with 0.5.
  const int from = toShare(group.GetDifficultyMax()), to = toShare(group.GetDifficultyMin());
  if (minimumSpan < 1) return {from, to};

  const auto [lower, upper] = std::minmax(from, to);
  if (upper - lower >= minimumSpan) return {lower, upper};
  // A window that reaches the top grows downwards: 95 to 100 with a span of 20 becomes 80 to 100.
  // Otherwise it grows upwards, 50 to 60 becoming 50 to 70.
  if (upper >= 100) return {upper - minimumSpan, upper};
  return {lower, lower + minimumSpan};
}

QuestionList GetQuestionsHelper::SortResponseQuestions(int questionCount, const Response& response) {
  QuestionList all;
  for (const connector::QuestionResponse& category : response.Categories.Items()) {
    // A negative count would turn into a huge size_t.
    const Fetched sample = Sample(category.Questions.Items(), std::max(questionCount, 0));
    std::ranges::move(MapToVXType(sample, std::to_string(category.categoryId)), std::back_inserter(all));
  }
  return all;
}

QuestionList GetQuestionsHelper::MapToVXType(const Fetched& questions, const std::string& categoryId) {
  QuestionList models;
  for (const connector::QuestionWithDifficulty& question : questions)
    models.push_back({.id = question.id,
                      .type = UpperCase(question.Type),
                      .image = ImageDataModel::FromQuestionImage(question.Image),
                      .question = question.Question,
                      .correct = question.Correct,
                      .wrong1 = question.Wrong1,
                      .wrong2 = question.Wrong2,
                      .wrong3 = question.Wrong3,
                      .questionCategoryId = categoryId});
  return models;
}

void GetQuestionsHelper::ReportAnswer(const QuestionDataModel& question, int answerIndex) {
  auto* supply = backend::FindModule<backend::QuestionMethods>();
  if (!supply) return;
  supply->AnswerQuestion({.RevisionId = int(question.id)}, answerIndex);
  supply->ReportInTurn();
}

Ids GetQuestionsHelper::GetRandomCategoryIds(int amount, const Ids& excluded) {
  Ids fresh = DrawnCategories();
  if (amount < 0 || amount > int(fresh.size())) throw std::out_of_range("There aren't that many categories");

  Ids& pool = ProcessWide<CategoryPool>().ids;
  Random::Shuffle(pool);
  // Changes the shared pool, so an excluded id stays out of later draws too. Drawn ids stay in
  // unless a caller excludes them.
  Remove(pool, excluded);
  if (int(pool.size()) >= amount) return {pool.begin(), pool.begin() + amount};

  // The pool is too small: all of it is drawn, and the rest comes from the other ids, excluded
  // ones among them. With 1 left and 3 asked for, 2 of the 18 others are added and 16 form the new
  // pool.
  Ids drawn = pool;
  Remove(fresh, drawn);
  Random::Shuffle(fresh);
  const auto rest = fresh.begin() + (amount - drawn.size());
  drawn.insert(drawn.end(), fresh.begin(), rest);
  pool.assign(rest, fresh.end());
  return drawn;
}

Ids GetQuestionsHelper::GetShuffledCategories() {
  Ids ids = DrawnCategories();
  Random::Shuffle(ids);
  return ids;
}

}  // namespace vexmo::questions
