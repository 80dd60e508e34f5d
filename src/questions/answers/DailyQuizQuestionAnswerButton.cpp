/*
 * Only registers the component, under a name spelt out as text.
 */
#include "questions/answers/DailyQuizQuestionAnswerButton.h"

namespace vexmo::questions {

const RegisterComponent<DailyQuizQuestionAnswerButton> dailyQuizAnswerButton("DailyQuizQuestionAnswerButton");

}  // namespace vexmo::questions
