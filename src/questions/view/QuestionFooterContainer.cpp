/*
 * Registers QuestionFooterContainer as a component under the name given here.
 */
#include "questions/view/QuestionFooterContainer.h"

namespace vexmo::questions {

const RegisterComponent<QuestionFooterContainer> questionFooter("QuestionFooterContainer");

}  // namespace vexmo::questions
