/*
 * Base for the carousel cells of quizzes, giving subclasses typed access to the card's quiz and a
 * common Init to call before their own drawing.
 */
#pragma once

#include "quizzes/special/ClassicSpecialGameViewModel.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "shell/carousel/EventsViewScrollItem.h"
#include "shell/carousel/cards/QuizEventCellData.h"

namespace vexmo::shell {

class QuizEventCell : public EventsViewScrollItem {
 public:
  static constexpr auto Fields() {
    return ExtendFields<EventsViewScrollItem>(Field("icon", &QuizEventCell::_quizIcon));
  }

 protected:
  void Init() override;

  // Precondition: the cell's data is a QuizEventCellData whose QuizData isn't null.
  const quizzes::SpecialQuizDataModel& Quiz() const { return *GetData<QuizEventCellData>().QuizData; }
  bool IsMonthly() const { return Quiz().GetSpecialQuizType() == quizzes::SpecialQuizType::Monthly; }

 private:
  Ref<Image> _quizIcon;
};

}  // namespace vexmo::shell
