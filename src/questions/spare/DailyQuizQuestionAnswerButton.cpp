#include "questions/answers/QuestionAnswerButton.h"

namespace vexmo::questions {

// An answer button whose taps aren't counted.
class DailyQuizQuestionAnswerButton : public QuestionAnswerButton {
 protected:
  void CountAnswer() const override {}
};

const Register<DailyQuizQuestionAnswerButton> registered;

}  // namespace vexmo::questions
