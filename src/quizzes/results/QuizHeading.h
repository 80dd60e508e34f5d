#pragma once

#include "engine/canvas/Text.h"
#include "quizzes/special/SpecialQuizDataModel.h"

namespace vexmo::quizzes {

QuizRef FindCachedQuiz(const std::string& quizId);  // or none

// A quiz's name and month, above its results.
class QuizHeading : public Component {
 public:
  void Show(const std::string& quizId);

  static constexpr auto Fields() {
    return FieldTable(Field("title", &QuizHeading::_title), Field("description", &QuizHeading::_description));
  }

 private:
  Ref<Text> _title, _description;
};

}  // namespace vexmo::quizzes
