#pragma once

#include <string>

namespace vexmo::questions {

// The questions that a level or a tier asks for.
class IQuestionGroup {
 public:
  virtual ~IQuestionGroup() = default;

  virtual int GetQuestionCount() const = 0;
  virtual int GetDifficultyMin() const = 0;  // 0 to 100, higher is harder
  virtual int GetDifficultyMax() const = 0;
  virtual std::string GetQuestionType() const = 0;  // "mixed" or "image"
};

}  // namespace vexmo::questions
