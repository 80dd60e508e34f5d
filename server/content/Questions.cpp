/*
 * Answers the game's requests for questions and collects the statistics it sends back. A request
 * with several categories uses a single Drawing, whose seen ids and subjects carry over from one
 * category to the next. The statistics handler closes the circle: it notes what was dealt to the
 * player and adds up the answers, which CountAnswers attaches to questions sent later.
 */
#include "connector/records/Questions.h"

#include "engine/core/Strings.h"
#include "questions/fetching/RequestVexmoGetImageQuestion.h"
#include "server/content/QuestionPool.h"
#include "server/core/Limits.h"
#include "server/rooms/RoomQuestions.h"

namespace vexmo::server {

using namespace connector;

namespace {

// The number of questions is summed over all specifications of a request, while the length of the
// black list is checked for each one.
constexpr size_t MostQuestions = 1000, LongestBlackList = 20'000;  // of one request

// None comes twice in one answer, and no two are about the same thing. The game asks for more than it shows, and tells
// which ones were answered: such a question is dealt again only when the others of its category have been answered as
// often.
class Drawing {
 public:
  // The counts are read once here, so every draw of the request ranks by the same numbers.
  Drawing(const QuestionPool& pool, Call& call) : _pool(pool), _call(call) {
    for (const auto& [question, times] :
         call.database.Rows<int, int>("select question, times from dealt_questions where user = ?", call.userId))
      _timesDealt[question] = times;
  }

  QuestionResponse Draw(const QuestionsWithDifficulty& wanted) {
    RequireAtMost(++_draws, LongestList, "kinds of question");
    // A negative count is added as 0; cast to size_t as it is, it would become huge. Two
    // specifications of 600 and 500 make 1100 and exceed the limit together.
    RequireAtMost(_wanted += size_t(std::max(wanted.QuestionCount, 0)), MostQuestions, "questions");
    RequireAtMost(wanted.QuestionBlackList.size(), LongestBlackList, "questions to leave out");
    // Being seen only moves a question to the back of the ranking, so one from the black list can
    // still come when the others run out. The list also holds for the later categories of the
    // request.
    _seen.insert(wanted.QuestionBlackList.begin(), wanted.QuestionBlackList.end());
    QuestionResponse category;
    category.categoryId = wanted.CategoryId;
    category.Questions = _pool.Draw(wanted, _seen, _subjects, _call, _timesDealt);
    if (EqualsIgnoringCase(wanted.QuestionType, "image")) BorrowPictures(wanted, *category.Questions);
    // Runs after the borrowing, so that borrowed pictures get their counts too.
    for (QuestionWithDifficulty& question : *category.Questions) CountAnswers(question);
    return category;
  }

 private:
  // A level of pictures must have enough of them, also in a category that has few.
  void BorrowPictures(QuestionsWithDifficulty wanted, std::vector<QuestionWithDifficulty>& drawn) {
    // `wanted` is a copy, so the caller's count stays. With 10 wanted and 4 drawn, 6 are asked
    // for. Nothing missing must end it here, because the pool refuses a count of 0.
    wanted.QuestionCount -= int(drawn.size());
    if (wanted.QuestionCount == 0) return;
    wanted.Tag = "";  // of any category
    // Those already drawn are in _seen and rank last, yet they can return when pictures are
    // scarce. The comparison of ids drops them, and the list may then stay short.
    for (QuestionWithDifficulty& other : _pool.Draw(wanted, _seen, _subjects, _call, _timesDealt))
      if (std::ranges::count(drawn, other.id, &QuestionWithDifficulty::id) == 0) drawn.push_back(std::move(other));
  }

  void CountAnswers(QuestionWithDifficulty& question) {
    // ToRecord fills in Stats for every question, so there is something to dereference. Without a
    // row for the revision the loop doesn't run and the stats stay as they were.
    QuestionStats& stats = *question.Stats;
    for (const auto& counts : _call.database.Rows<int64_t, int64_t, int64_t, int64_t>(
             "select correct, wrong1, wrong2, wrong3 from question_answers where revision = ?", question.RevisionId))
      std::tie(stats.correctCount, stats.wrong1Count, stats.wrong2Count, stats.wrong3Count) = counts;
  }

  const QuestionPool& _pool;
  Call& _call;
  std::set<int> _seen;
  std::set<std::string> _subjects;
  std::map<int, int> _timesDealt;
  size_t _draws = 0, _wanted = 0;
};

const Area questions([](Handlers& handlers) {
  handlers.Table(
      "question_answers (revision integer primary key, correct integer, wrong1 integer, wrong2 integer, wrong3 "
      "integer)");
  const QuestionPool* pool = &handlers.Shared<QuestionPool>();

  handlers.Answer<QuestionsWithDifficultyRequest>([pool](const QuestionsWithDifficultyRequest& request, Call& call) {
    Drawing drawing(*pool, call);
    QuestionsWithDifficultyResponse answer;
    // Set even when the request names no category: the answer then holds an empty list instead of
    // none.
    answer.Categories.emplace();
    for (const auto& spec : request.questionSpecs) answer.Categories->push_back(drawing.Draw(spec));
    return answer;
  });
  handlers.Answer<QuestionsWithDifficultyBatchedRequest>(
      [pool](const QuestionsWithDifficultyBatchedRequest& request, Call& call) {
        // One Drawing for the whole batch keeps a question from being freely repeated in another
        // group.
        Drawing drawing(*pool, call);
        QuestionsWithDifficultyBatchedResponse answer;
        answer.Responses.emplace();
        for (const auto& spec : request.questionRequests) {
          QuestionBatchResponse& group = answer.Responses->emplace_back();
          // Each specification gets a group of its own, marked with the value it came with.
          group.ClientRequestGroup = spec.ClientRequestGroup;
          group.Categories.emplace().push_back(drawing.Draw(spec));
        }
        return answer;
      });
  handlers.Answer<vexmo::questions::RequestVexmoGetImageQuestion>([pool](const auto& request, Call& call) {
    const StoredQuestion* question = pool->Find(request.questionId);
    Require(question && !question->picture.empty(), "there is no such picture question");
    QuestionsWithDifficultyResponse answer;
    // The picture is asked for by id, so it bypasses Drawing: nothing is ranked, and the stats
    // carry just the stored percentage.
    answer.Categories = std::vector{QuestionResponse{question->category, std::vector{question->ToRecord(call)}}};
    return answer;
  });
  handlers.Answer<QuestionsStatisticsRequest>([](const QuestionsStatisticsRequest& request, Call& call) {
    for (const QuestionStatistic& each : request.questionData) {
      // The revision serves as the question's id here, because ToRecord sends the same number for
      // both.
      RoomQuestions::NoteDealt(call, call.userId, int(each.RevisionId));
      // The first report for a revision inserts the row, later ones add to it: 3 correct answers
      // stored and 2 reported make 5.
      call.database.Run(
          "insert into question_answers values (?, ?, ?, ?, ?) on conflict (revision) do update set "
          "correct = correct + excluded.correct, wrong1 = wrong1 + excluded.wrong1, "
          "wrong2 = wrong2 + excluded.wrong2, wrong3 = wrong3 + excluded.wrong3",
          each.RevisionId, each.Correct, each.Wrong1, each.Wrong2, each.Wrong3);
    }
    return Response();
  });
});

}  // namespace
}  // namespace vexmo::server
