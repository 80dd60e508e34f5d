#pragma once

#include "quizzes/special/SpecialQuizDataModel.h"
#include "ui/views/IViewModel.h"

namespace vexmo::quizzes {

// One page of special quizzes: those that are open now, or those that ended in one year.
struct EventsViewModel : ui::IViewModel {
  std::string Key;  // the page's tag and the name on its tab
  std::vector<QuizRef> UnfinishedQuizzes, PlayedQuizzes;
  std::string HeaderTitle, HeaderDescription;
  bool IsLatestQuizView = false;

  // The quiz that ends last comes first, and so does its page.
  static std::vector<std::shared_ptr<EventsViewModel>> PagesOf(std::vector<QuizRef> quizzes);
};

}  // namespace vexmo::quizzes
