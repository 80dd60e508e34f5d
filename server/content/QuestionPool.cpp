/*
 * Loads the question files once, refuses faulty ones, and afterwards only reads them. Each
 * question is filed under its category or tag, and those of the categories also go into _mixed,
 * which serves lookups by id and requests that match no list. Draw ranks the candidates and picks
 * from them. What must not repeat is kept by the caller in `seen` and `subjects`, so several draws
 * can share it.
 */
#include "server/content/QuestionPool.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "server/core/Limits.h"

namespace vexmo::server {

using namespace connector;

namespace {

// Whoever writes a question hears of a slip that would only show in a duel.
void Check(const std::vector<StoredQuestion>& questions, const std::string& file, std::set<int>& ids) {
  for (const StoredQuestion& question : questions) {
    const auto refuse = [&](std::string_view slip) {
      throw JsonError(fmt::format("{}: \"{}\": {}", file, question.question, slip));
    };
    // The set drops duplicates: wrong answers A, B, B with the correct C leave three, not four,
    // and are refused.
    std::set<std::string> answers(question.wrong.begin(), question.wrong.end());
    answers.insert(question.correct);
    if (answers.contains("") || answers.size() != (question.wrong.size() == 1 ? 2 : 4))
      refuse("a question needs four different answers, a statement two");
    if (!ids.insert(question.id).second) refuse("its id is missing, or another question's");
  }
}

}  // namespace

QuestionPool::QuestionPool(const Handlers& handlers) {
  // Zero counts as taken from the start, so a question whose id was left out, and is therefore 0,
  // is refused. The set is shared by all files, which makes ids unique across them.
  std::set<int> ids{0};
  for (const auto& [name, text] : handlers.DataFiles("questions")) {
    const std::string file = "questions/" + name + ".json";
    const auto category = ParseInteger(name);
    // A numeric name is written back from its number, so the key has the form that Draw looks up
    // with std::to_string.
    Questions& questions = _questions[category ? std::to_string(*category) : name];
    questions = FromText<Questions>(text, file);
    Check(questions, file, ids);
    if (category) _mixed.insert(_mixed.end(), questions.begin(), questions.end());
  }
  const auto pictureQuestions = handlers.DataFile<Questions>("picture-questions.json");
  Check(pictureQuestions, "picture-questions.json", ids);
  for (const StoredQuestion& question : pictureQuestions) {
    // This has to follow the loop over the files, which assigns whole lists and would wipe out
    // what had been appended before.
    _questions[std::to_string(question.category)].push_back(question);
    _mixed.push_back(question);
  }
  // Comes last because it takes the finished _mixed.
  _daily.emplace(_mixed);
}

const StoredQuestion* QuestionPool::Find(int id) const {
  // The pointer leads into _mixed, which doesn't change after the constructor.
  const auto found = std::ranges::find(_mixed, id, &StoredQuestion::id);
  return found == _mixed.end() ? nullptr : &*found;
}

std::vector<QuestionWithDifficulty> QuestionPool::Draw(const QuestionsWithDifficulty& wanted, std::set<int>& seen,
                                                       std::set<std::string>& subjects, Call& call,
                                                       const std::map<int, int>& timesDealt) const {
  Require(wanted.QuestionCount > 0, "no questions are wanted");
  const auto found = _questions.find(wanted.Tag.value_or(std::to_string(wanted.CategoryId)));
  const bool wantsTexts = !EqualsIgnoringCase(wanted.QuestionType, "image");
  const bool wantsPictures = !wantsTexts || EqualsIgnoringCase(wanted.QuestionType, "mixed");
  const Questions ofMonth = _daily->OfTag(wanted.Tag.value_or(""));
  struct Candidate {
    const StoredQuestion* question;
    std::tuple<bool, int, int64_t> rank;  // whether it was seen comes first
  };
  std::vector<Candidate> fitting;
  // The candidates keep pointers to these questions. All three lists are const lvalues of one
  // type, so the choice yields a reference and no temporary copy, and ofMonth lives until the end
  // of the method.
  for (const StoredQuestion& question : found != _questions.end() ? found->second
                                        : ofMonth.empty()         ? _mixed
                                                                  : ofMonth) {
    if (question.picture.empty() ? !wantsTexts : !wantsPictures) continue;
    const int64_t level = question.percentCorrect;
    // How far the level lies outside the range: 70 against 40 to 60 gives 10, and a level within
    // the range gives 0.
    const int64_t distance = std::max<int64_t>({wanted.QuestionLevel.From - level, level - wanted.QuestionLevel.To, 0});
    const auto dealt = timesDealt.find(question.id);
    fitting.push_back(
        {&question, {seen.contains(question.id), dealt == timesDealt.end() ? 0 : dealt->second, distance}});
  }
  call.chance.Shuffle(fitting);
  // Stable, so that candidates of equal rank keep the random order of the shuffle.
  std::ranges::stable_sort(fitting, {}, &Candidate::rank);

  std::vector<QuestionWithDifficulty> drawn;
  const auto take = [&](const StoredQuestion& question) {
    if (drawn.size() == size_t(wanted.QuestionCount)) return;
    seen.insert(question.id);
    subjects.insert(question.about.begin(), question.about.end());
    drawn.push_back(question.ToRecord(call));
  };
  const auto isNewSubject = [&](const std::string& subject) { return !subjects.contains(subject); };
  // The rank begins with the seen flag, so the sorted list has the unseen ones in front and this
  // is the border.
  const auto firstSeen = std::ranges::find_if(fitting, [](const Candidate& each) { return std::get<0>(each.rank); });
  // The unseen part is used up, repeated subjects included, before a seen question gets its turn.
  for (const auto& part : {std::ranges::subrange(fitting.begin(), firstSeen), {firstSeen, fitting.end()}}) {
    std::vector<const StoredQuestion*> repeating;
    for (const Candidate& each : part) {
      if (drawn.size() == size_t(wanted.QuestionCount)) break;
      // Subjects are compared as they stand now, including those that take has just added. A
      // question without subjects passes.
      if (std::ranges::all_of(each.question->about, isNewSubject))
        take(*each.question);
      else
        repeating.push_back(each.question);
    }
    // These fill only the places still free, since take ignores whatever exceeds the count. The
    // result is shorter than wanted when too few fit.
    for (const StoredQuestion* question : repeating) take(*question);
  }
  return drawn;
}

}  // namespace vexmo::server
