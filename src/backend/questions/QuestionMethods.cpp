/*
 * Asks the server for questions by category or tag, and gathers the player's answers for
 * reporting. The GetQuestionsWithDifficulty overloads check their arguments and turn them into
 * specs, which Fetch sends in one request. HandleQuestions then notes the revisions that came in
 * the blacklist of their category, and later requests for that category send it along.
 * AnswerQuestion fills _questionAnswers; a report moves them into _reportsUnderWay, where they
 * stay until its answer erases them or TakeBack brings them back.
 */
#include "backend/questions/QuestionMethods.h"

#include <algorithm>

namespace vexmo::backend {

using namespace connector;

namespace {

void CheckCount(int count, const std::string& ofWhat = "") {
  // The text in ofWhat follows directly, so it has to start with a space, as " with tag: " does.
  if (count < 1) throw std::invalid_argument("Questions to fetch" + ofWhat + " must be higher than zero");
}
void CheckRange(int from, int to, const std::string& ofWhat = "") {
  // Equal bounds pass: 3 to 3 asks for a single difficulty.
  if (to < from) throw std::invalid_argument("fromDifficulty" + ofWhat + " should be lower than toDifficulty");
}

}  // namespace

Promise<QuestionMethods::Answer> QuestionMethods::GetQuestionsWithDifficulty(const std::string& locale, int categoryId,
                                                                             const std::string& questionType,
                                                                             int noQuestionsToFetch, int fromDifficulty,
                                                                             int toDifficulty) {
  // The braces make lists of one element; Numbers(categoryId) with parentheses would make a list
  // of categoryId zeros. The lists lead to the overload for several categories, which does the
  // checks and adds the blacklist.
  return GetQuestionsWithDifficulty(locale, Numbers{categoryId}, questionType, {noQuestionsToFetch}, fromDifficulty,
                                    toDifficulty);
}

Promise<QuestionMethods::Answer> QuestionMethods::GetQuestionsWithDifficulty(const std::string& locale,
                                                                             const std::string& tag,
                                                                             const std::string& questionType,
                                                                             int noQuestionsToFetch, int fromDifficulty,
                                                                             int toDifficulty) {
  CheckRange(fromDifficulty, toDifficulty);
  CheckCount(noQuestionsToFetch);
  // A tag stands in for the category: the category is 0 and the blacklist is empty. What comes is
  // still remembered, under the categories named in the answer.
  return Fetch({{locale, 0, tag, questionType, noQuestionsToFetch, {fromDifficulty, toDifficulty}, {}}});
}

Promise<QuestionMethods::Answer> QuestionMethods::GetQuestionsWithDifficulty(const std::string& locale,
                                                                             const Numbers& categoryIds,
                                                                             const std::string& questionType,
                                                                             const Numbers& noQuestionsToFetch,
                                                                             int fromDifficulty, int toDifficulty) {
  // Checked here as well, because with no categories the loop in the next overload never runs and
  // a wrong range would go unnoticed.
  CheckRange(fromDifficulty, toDifficulty);
  return GetQuestionsWithDifficulty(locale, categoryIds, questionType, noQuestionsToFetch,
                                    Numbers(categoryIds.size(), fromDifficulty),
                                    Numbers(categoryIds.size(), toDifficulty));
}

Promise<QuestionMethods::Answer> QuestionMethods::GetQuestionsWithDifficulty(
    const std::string& locale, const Numbers& categoryIds, const std::string& questionType,
    const Numbers& noQuestionsToFetch, const Numbers& fromDifficulty, const Numbers& toDifficulty) {
  std::vector<QuestionsWithDifficulty> specs;
  // The shorter list decides: three categories with the counts {5, 10} make two specs, and the
  // third category isn't asked for.
  for (size_t i = 0; i < std::min(categoryIds.size(), noQuestionsToFetch.size()); ++i) {
    // A list of bounds that is too short throws std::out_of_range from at(), which is a
    // std::logic_error like the one from the checks. Since Fetch comes after the loop, one bad
    // entry keeps the whole request from being sent.
    const DifficultyLevel level{fromDifficulty.at(i), toDifficulty.at(i)};
    CheckCount(noQuestionsToFetch[i]);
    CheckRange(level.From, level.To);
    specs.push_back({locale, categoryIds[i], std::nullopt, questionType, noQuestionsToFetch[i], level,
                     GetBlacklistForCategoryId(categoryIds[i])});
  }
  return Fetch(std::move(specs));
}

Promise<QuestionMethods::Answer> QuestionMethods::GetQuestionsWithDifficulty(
    const std::string& locale, const Texts& tags, const std::string& questionType, const Numbers& noQuestionsToFetch,
    const Numbers& fromDifficulty, const Numbers& toDifficulty) {
  std::vector<QuestionsWithDifficulty> specs;
  for (size_t i = 0; i < std::min(tags.size(), noQuestionsToFetch.size()); ++i) {
    const DifficultyLevel level{fromDifficulty.at(i), toDifficulty.at(i)};
    // Named in the message, so that the caller can tell which of several tags was wrong.
    const std::string withTag = " with tag: " + tags[i];
    CheckCount(noQuestionsToFetch[i], withTag);
    CheckRange(level.From, level.To, withTag);
    specs.push_back({locale, 0, tags[i], questionType, noQuestionsToFetch[i], level, {}});
  }
  return Fetch(std::move(specs));
}

Promise<QuestionMethods::Answer> QuestionMethods::Fetch(std::vector<QuestionsWithDifficulty> questionSpecs) {
  QuestionsWithDifficultyRequest request;
  request.questionSpecs = std::move(questionSpecs);
  // The handler only takes note of the questions; the caller still receives the answer itself.
  return Send(std::move(request)).Then(this, [this](const Answer& answer) {
    HandleQuestions(answer.Categories.Items());
  });
}

Promise<QuestionsWithDifficultyBatchedResponse> QuestionMethods::GetQuestionsWithDifficultyBatched(
    std::vector<QuestionsWithDifficultyBatch> requests) {
  QuestionsWithDifficultyBatchedRequest request;
  request.questionRequests = std::move(requests);
  return Send(std::move(request));
}

void QuestionMethods::HandleQuestions(const std::vector<QuestionResponse>& categories) {
  for (const QuestionResponse& category : categories) {
    // Has to be a reference: a copy would take the new revisions and lose them at the end of the
    // loop.
    Numbers& blacklist = GetBlacklistForCategoryId(category.categoryId);
    for (const QuestionWithDifficulty& question : category.Questions.Items()) {
      // A revision that is already listed keeps its place and isn't moved to the end, so age
      // counts from when it was first noted.
      if (std::ranges::find(blacklist, question.RevisionId) == blacklist.end())
        blacklist.push_back(question.RevisionId);
      // With the limit at 30, the 31st revision pushes out the first. The list holds at least the
      // current revision here, so there is an element to erase even when the limit is 0.
      if (int(blacklist.size()) > _maxBlacklistSize) blacklist.erase(blacklist.begin());
    }
  }
}

void QuestionMethods::AnswerQuestion(const QuestionWithDifficulty& question, int answerIndex) {
  // One flag for each of the four choices: index 2 sets only the third. An index outside 0 to 3
  // leaves all four false, yet the question is still reported.
  _questionAnswers.push_back(
      {question.RevisionId, answerIndex == 0, answerIndex == 1, answerIndex == 2, answerIndex == 3});
}

Promise<Response> QuestionMethods::ReportUserAnswersToQuestions() {
  // Each report gets a number of its own, so that its handlers find their own answers when several
  // are under way.
  const int report = ++_lastReport;
  // The exchange leaves _questionAnswers empty, so answers given from now on belong to the next
  // report and none is sent twice.
  _reportsUnderWay[report] = std::exchange(_questionAnswers, {});
  return ReportUserAnswersToQuestions(_reportsUnderWay[report])
      .Then(this, [this, report](const Response&) { _reportsUnderWay.erase(report); })
      .Catch(this, [this, report](const std::exception&) { TakeBack(report); });
}

void QuestionMethods::ReportInTurn() {
  // Stops the chain when nothing is left, and leaves waiting answers to the report under way if
  // there is one.
  if (_questionAnswers.empty() || !_reportsUnderWay.empty()) return;
  ReportUserAnswersToQuestions()
      .Then(this, [this](const Response&) { ReportInTurn(); })
      .OnSettled([](const std::exception_ptr&) {});
}

void QuestionMethods::TakeBack(int report) {
  // A report that is no longer listed is passed over, so a failure that comes after OnLogout took
  // the answers back doesn't add them twice.
  if (const auto lost = _reportsUnderWay.extract(report))
    _questionAnswers.insert(_questionAnswers.begin(), lost.mapped().begin(), lost.mapped().end());
}

// The queue drops what it hasn't sent, without an answer.
void QuestionMethods::OnLogout(bool) {
  while (!_reportsUnderWay.empty()) TakeBack(_reportsUnderWay.rbegin()->first);
}

Promise<Response> QuestionMethods::ReportUserAnswersToQuestions(std::vector<QuestionStatistic> statistics) {
  QuestionsStatisticsRequest request;
  request.questionData = std::move(statistics);
  return QueueExecutor().QueueRequest(std::move(request), 0);
}

const Register<QuestionMethods> registered;

}  // namespace vexmo::backend
