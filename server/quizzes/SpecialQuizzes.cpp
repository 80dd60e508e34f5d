/*
 * Lists the special quizzes, gives one with its ranking, and stores a player's answers. The
 * quizzes are read from data files once and stay unchanged; what players did lives in the table
 * quiz_answers, under the plain quiz id at first and under an id with a month once List has put it
 * away. An upload is merged by Store and then answered through Get, so the reply shows what is
 * stored.
 */
#include "questions/fetching/GetQuestionsHelper.h"
#include "questions/models/AnswerDataModel.h"
#include "quizzes/special/VexmoSpecialQuizzesRequests.h"
#include "server/content/Pictures.h"
#include "server/content/StoredQuestion.h"
#include "server/core/Handlers.h"
#include "server/core/Limits.h"
#include "server/quizzes/QuizResults.h"

namespace vexmo::server {

using namespace questions;
using namespace quizzes;

namespace {

// A quiz comes round again and again, so some are running whatever the date.
struct Months {
  // RunAt divides by this, so it must not be 0.
  int every = 1;
  int first = 0;  // 0 for January
  int lasts = 1;

  // The last that has begun.
  QuizPublicationRange RunAt(DateTime now) const {
    // Whole months since the last beginning. With every = 3, first = 1 and lasts = 2, June 2026
    // gives (24312 + 6 - 1 - 1) % 3 = 1, so the run began on 1 May and ends before 1 July. In July
    // the remainder is 2, and the same run comes back although it is over.
    const int sinceBeginning = (now.Year() * 12 + now.Month() - 1 - first) % every;
    const DateTime lower = DateTime(now.Year(), now.Month(), 1, 0, 0, 0, DateTimeKind::Utc).AddMonths(-sinceBeginning);
    return {"[)", lower, lower.AddMonths(lasts)};
  }

  static constexpr auto Fields() {
    return FieldTable(Field("every", &Months::every), Field("first", &Months::first), Field("lasts", &Months::lasts));
  }
};

// What stands around a quiz's questions, in another language than English.
struct QuizTranslation {
  std::string name, subName, headline, content;

  static constexpr auto Fields() {
    using T = QuizTranslation;
    return FieldTable(Field("name", &T::name), Field("subName", &T::subName), Field("headline", &T::headline),
                      Field("content", &T::content));
  }
};

// A file of server/data/quizzes, named by its id. Its picture is "quiz-" and that id.
struct StoredQuiz {
  std::string name, subName, type, color;
  int players = 0;     // synthesised ones, who have all finished it
  bool listed = true;  // else only a level leads to it
  Months months;
  SpecialQuizEndCardDataModel endCard;
  std::map<std::string, QuizTranslation> translations;  // by locale
  std::vector<StoredQuestion> questions;

  static constexpr auto Fields() {
    using Q = StoredQuiz;
    return FieldTable(Field("name", &Q::name), Field("subName", &Q::subName), Field("type", &Q::type),
                      Field("color", &Q::color), Field("players", &Q::players), Field("listed", &Q::listed),
                      Field("months", &Q::months), Field("endCard", &Q::endCard),
                      Field("translations", &Q::translations), Field("questions", &Q::questions));
  }
};

QuestionDataModel WithStatistics(const StoredQuestion& stored, const Call& call) {
  QuestionDataModel question = GetQuestionsHelper::MapToVXType({stored.ToRecord(call)}, "").front();
  // The two smaller shares are rounded down and the first wrong answer takes the rest, so the four
  // add up to 100: 60 percent right leaves 40 wrong, split into 25, 10 and 5.
  const int wrong = 100 - stored.percentCorrect, second = wrong / 4, third = wrong / 7;
  question.questionStatistics = {stored.percentCorrect, wrong - second - third, second, third,
                                 stored.percentCorrect / 100.0};
  return question;
}

// How many of the synthesised players, each right as often as the questions say, have more right answers.
int SynthesisedAhead(const StoredQuiz& quiz, int score) {
  double mean = 0, variance = 0;
  for (const StoredQuestion& question : quiz.questions) {
    const double chance = question.percentCorrect / 100.0;
    mean += chance;
    variance += chance * (1 - chance);
  }
  // Nobody can beat a full score. This also covers a quiz without questions, whose variance of 0
  // would be a divisor below.
  if (score >= int(quiz.questions.size())) return 0;
  // The number of right answers is taken as normally distributed, and half of erfc is the share
  // above the score; the 0.5 puts the limit between two whole scores. Ten questions at 50 percent
  // have mean 5 and variance 2.5, so a score of 7 has about 5.7 percent ahead of it: 56 of 1000
  // players.
  return int(quiz.players * std::erfc((score + 0.5 - mean) / std::sqrt(2 * variance)) / 2);
}

std::optional<SpecialQuizAnswersDataModel> AnswersOf(Call& call, const std::string& quizId) {
  const auto stored = call.database.Value<std::string>("select answers from quiz_answers where user = ? and quiz = ?",
                                                       call.userId, quizId);
  return stored ? std::optional(FromText<SpecialQuizAnswersDataModel>(*stored)) : std::nullopt;
}

class Quizzes {
 public:
  explicit Quizzes(const Handlers& handlers) {
    for (const auto& [id, text] : handlers.DataFiles("quizzes"))
      _quizzes[id] = FromHand<StoredQuiz>(text, id + ".json");
  }

  GetAvailableQuizzesResponse List(bool onlyActive, const std::string& locale, Call& call) const {
    const DateTime now = DateTime::FromEpochMilliseconds(call.now);
    GetAvailableQuizzesResponse answer;
    answer.Quizzes.emplace();
    for (const auto& [id, quiz] : _quizzes) {
      if (!quiz.listed) continue;
      // Has to come before the reads below, which tell a new run from an earlier one by the ids
      // that this leaves.
      PutAway(id, quiz, call);
      const QuizPublicationRange run = quiz.months.RunAt(now);
      // A run that is over is still offered under the plain id, unless the caller's row for it
      // already bears its month. The loop below adds that one, and the run would otherwise be
      // listed twice.
      if (now < run.upper || (!onlyActive && !AnswersOf(call, QuizRun::IdOf(id, run.lower))))
        answer.Quizzes->push_back(Record(id, locale, call));
    }
    if (onlyActive) return answer;
    // An id whose quiz has no file any more is passed over, since Record would refuse it and with
    // it the whole list.
    for (const auto& [id] :
         call.database.Rows<std::string>("select quiz from quiz_answers where user = ?", call.userId))
      if (const QuizRun run = QuizRun::FromId(id); run.month && _quizzes.contains(run.quiz))
        answer.Quizzes->push_back(Record(id, locale, call));
    return answer;
  }

  GetQuizResponse Get(const std::string& quizId, const std::string& locale, Call& call) const {
    GetQuizResponse answer;
    answer.Quiz = Record(quizId, locale, call);
    return answer;
  }

  // Each upload holds all answers so far. What is stored is never taken back, so a late or repeated one does no harm.
  void Store(const RequestUploadQuizAnswers& request, Call& call) const {
    const size_t length = Named(request.quizId).questions.size();
    Require(request.giveUp == "True" || request.giveUp == "False", "giveUp is neither True nor False");
    RequireAtMost(request.answers.size(), length, "answers");

    auto record = AnswersOf(call, request.quizId).value_or(SpecialQuizAnswersDataModel{request.quizId});
    if (record.HasCompleted()) return;
    // Only places beyond the stored ones are added. With 3 answers stored, an upload of 5 adds the
    // last two and an upload of 2 adds none, though each answer sent is checked.
    for (size_t place = 0; place < request.answers.size(); ++place) {
      const SpecialQuizAnswerDataModel& given = request.answers[place];
      Require(AnswerDataModel{.index = given.answer, .questionIndex = 0}.IsValid(), "there is no such answer");
      RequireAtMost(given.timestamp.size(), 40, "characters of a time");
      if (place == record.answers.size()) record.answers.push_back(given);
    }
    record.giveUp |= request.giveUp == "True";
    if (record.answers.size() == length)
      record.finishDate = DateTime::FromEpochMilliseconds(call.now).ToString(SpecialQuizAnswerDataModel::TimePattern);
    const int score =
        int(std::ranges::count(record.answers, AnswerIndex::Correct, &SpecialQuizAnswerDataModel::answer));
    // The values follow the order of the table's columns, with `time` last because it is added
    // after the others.
    call.database.Run("insert or replace into quiz_answers values (?, ?, ?, ?, ?, ?)", call.userId, request.quizId,
                      ToText(record), score, record.HasCompleted(), call.now);
    call.Notify(call.userId, "quizzes");
  }

 private:
  // Everybody's answers of a run that is over make room for those of the next, and leave its ranking.
  static void PutAway(const std::string& id, const StoredQuiz& quiz, Call& call) {
    for (const auto& [userId, answers, time] : call.database.Rows<int64_t, std::string, int64_t>(
             "select user, answers, time from quiz_answers where quiz = ?", id)) {
      const auto record = FromText<SpecialQuizAnswersDataModel>(answers);
      if (!record.HasCompleted() && !record.giveUp) continue;
      // A record that was given up may have no finish date, so the time of the last upload stands
      // in for it, and after that the time of the last answer.
      auto end = DateTime::ParseIso(record.finishDate);
      if (!end && time > 0) end = DateTime::FromEpochMilliseconds(time);
      if (!end && !record.answers.empty()) end = DateTime::ParseIso(record.answers.back().timestamp);  // an old row
      if (!end) continue;
      // The run in which the player ended, not the current one. A monthly quiz finished on 20
      // January 2026 moves, from 1 February on, to its id with "-2026-01" behind it; a row that
      // the player already has there is replaced.
      const QuizPublicationRange run = quiz.months.RunAt(*end);
      if (run.upper <= DateTime::FromEpochMilliseconds(call.now))
        call.database.Run("update or replace quiz_answers set quiz = ? where quiz = ? and user = ?",
                          QuizRun::IdOf(id, run.lower), id, userId);
    }
  }

  const StoredQuiz& Named(const std::string& quizId) const {
    // An id with a month and one without lead to the same file.
    const std::string quiz = QuizRun::FromId(quizId).quiz;
    Require(_quizzes.contains(quiz), "there is no such quiz");
    return _quizzes.at(quiz);
  }

  SpecialQuizDataModel Record(const std::string& quizId, const std::string& locale, Call& call) const {
    const StoredQuiz& stored = Named(quizId);
    SpecialQuizDataModel quiz;
    quiz.quizId = quizId;
    quiz.type = stored.type;
    quiz.color = stored.color;
    quiz.name = stored.name;
    quiz.subName = stored.subName;
    const QuizRun run = QuizRun::FromId(quizId);
    // The month in an id is the one in which its run began, so RunAt gives that very run back; a
    // plain id gets the last that has begun.
    quiz.publicationDateRange = stored.months.RunAt(run.month.value_or(DateTime::FromEpochMilliseconds(call.now)));
    for (const StoredQuestion& question : stored.questions) quiz.questions.push_back(WithStatistics(question, call));
    const PictureAddresses at(call, "quiz-" + run.quiz);
    using enum ImageQuality;
    quiz.cardImage = quiz.quizEndCardImage = {{LDPI, at.ldpi}, {MDPI, at.mdpi}, {HDPI, at.hdpi}, {XDPI, at.xdpi}};
    SpecialQuizEndCardDataModel endCard = stored.endCard;
    // The four texts are replaced together, so one that is empty in a translation comes out empty,
    // not in English.
    if (const auto found = stored.translations.find(locale); found != stored.translations.end()) {
      const QuizTranslation& words = found->second;
      quiz.name = words.name;
      quiz.subName = words.subName;
      endCard.headline = words.headline;
      endCard.content = words.content;
    }
    quiz.quizEndCard = endCard;
    quiz.answers = AnswersOf(call, quizId);

    const auto scores = QuizScores(call, quizId);
    quiz.numberOfPlayers = stored.players + int(scores.size());
    // There is a ranking only once the caller has finished. Equal scores share a place: with 12
    // synthesised players and 1 real one ahead, it is 14.
    if (const auto own = scores.find(call.userId); own != scores.end())
      quiz.ranking = 1 + SynthesisedAhead(stored, own->second) +
                     int(std::ranges::count_if(scores, [&](const auto& other) { return other.second > own->second; }));
    return quiz;
  }

  std::map<std::string, StoredQuiz> _quizzes;
};

const Area specialQuizzes([](Handlers& handlers) {
  handlers.Table(
      "quiz_answers (user integer, quiz text, answers text, score integer, is_finished integer, primary key (quiz, "
      "user))");
  // Rows from before this column hold 0, which PutAway takes for no time at all.
  handlers.Column("quiz_answers", "time", "integer default 0");  // of the last upload
  const auto all = std::make_shared<const Quizzes>(handlers);

  handlers.Answer<RequestAvailableQuizzes>([all](const RequestAvailableQuizzes& request, Call& call) {
    return all->List(request.onlyActiveQuizzes, request.vexmoLocale, call);
  });
  handlers.Answer<RequestQuiz>(
      [all](const RequestQuiz& request, Call& call) { return all->Get(request.quizId, request.vexmoLocale, call); });
  handlers.Answer<RequestUploadQuizAnswers>([all](const RequestUploadQuizAnswers& request, Call& call) {
    all->Store(request, call);
    return all->Get(request.quizId, request.vexmoLocale, call);
  });
});

}  // namespace

}  // namespace vexmo::server
