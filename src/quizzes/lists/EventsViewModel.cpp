/*
 * Sorts special quizzes into the pages of their screen. PagesOf orders them by their end, leaves
 * out those that should not be listed, and puts the others on the page with their key.
 * EmptyPageFor derives that key and the header texts from a single quiz: one shared page for open
 * quizzes, one page per year for the others.
 */
#include "quizzes/lists/EventsViewModel.h"

#include "engine/core/Clock.h"
#include "engine/core/Culture.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "quizzes/special/UnlockableQuizDataModel.h"
#include "services/texts/Localisation.h"

namespace vexmo::quizzes {
namespace {

using services::Localisation;

EventsViewModel EmptyPageFor(const SpecialQuizDataModel& quiz) {
  EventsViewModel page;
  page.IsLatestQuizView = quiz.IsAvailable();
  if (page.IsLatestQuizView) {
    page.Key = page.HeaderTitle = Localisation::Text("QUIZ_LATEST");
    // Only the quiz that creates the page sets its header. With several open quizzes that is the
    // one that ends last, and the month shown is the one in which it started.
    page.HeaderDescription = Culture::MonthName(quiz.publicationDateRange.lower.Month());
  } else {
    const int year = quiz.publicationDateRange.GetYear();
    page.Key = std::to_string(year);
    // The current year in UTC gets a different title from earlier years.
    page.HeaderTitle = year == Clock::UtcNow().Year() ? Localisation::Text("QUIZ_ALL_QUIZZES")
                                                      : Localisation::Text("QUIZ_FINAL_YEAR_RESULTS");
    page.HeaderDescription = FillIn(Localisation::Text("STATS_QUIZ_SUBTITLE"), {page.Key});
  }
  return page;
}

}  // namespace

std::vector<std::shared_ptr<EventsViewModel>> EventsViewModel::PagesOf(std::vector<QuizRef> quizzes) {
  // Quizzes with the same end keep their incoming order. The vector is the function's own copy, so
  // the caller's order does not change.
  std::ranges::stable_sort(quizzes, std::greater(),
                           [](const QuizRef& quiz) { return quiz->publicationDateRange.upper; });
  std::vector<std::shared_ptr<EventsViewModel>> pages;
  for (const QuizRef& quiz : quizzes) {
    // These are left out silently, whereas an invalid quiz is also logged.
    if (dynamic_cast<const UnlockableQuizDataModel*>(quiz.get()) || quiz->HasGivenUp()) continue;
    if (!quiz->IsValid()) {
      Log::Information(
          "[EventsMainViewController] <color=#ff9900>Skipping invalid quiz: {}/{} - {}</color> (perhaps repeated "
          "answers?)",
          quiz->name, quiz->quizId, quiz->publicationDateRange.GetFormattedLower());
      continue;
    }
    // Built for each quiz to learn its key, and dropped again if the page exists. One open quiz
    // and two from 2023 make three of these but only two pages.
    const auto empty = std::make_shared<EventsViewModel>(EmptyPageFor(*quiz));
    const auto found = std::ranges::find(pages, empty->Key, &EventsViewModel::Key);
    EventsViewModel& page = found == pages.end() ? *pages.emplace_back(empty) : **found;
    (quiz->HasCompleted() ? page.PlayedQuizzes : page.UnfinishedQuizzes).push_back(quiz);
  }
  return pages;
}

}  // namespace vexmo::quizzes
