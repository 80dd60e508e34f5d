#include "engine/canvas/Text.h"

namespace vexmo::questions {

// A line about the current question, which the mode writes.
class QuestionFooterContainer : public Component {
 public:
  Ref<Text> CurrentQuestionText;

  static constexpr auto Fields() { return FieldTable(Field("text", &QuestionFooterContainer::CurrentQuestionText)); }
};

const Register<QuestionFooterContainer> registered;

}  // namespace vexmo::questions
