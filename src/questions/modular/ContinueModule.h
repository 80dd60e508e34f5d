#pragma once

#include "questions/modular/QuestionModule.h"

namespace vexmo::questions {

// How the player goes on.
class ContinueModule : public QuestionModule {
 public:
  using Target = Action<const QuestionDataModel*>;  // with the question to play next, or none for that of the series

  virtual void SetOnClick(Target target) = 0;
};

}  // namespace vexmo::questions
