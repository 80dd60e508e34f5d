#pragma once

#include <set>

#include "connector/records/Questions.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

// The questions of server/data/questions. A file with a number is a category, one with a name holds those with a tag.
class QuestionPool {
 public:
  explicit QuestionPool(const Handlers& handlers);

  // What `seen` has or the range excludes comes only where there is too little else. The drawn ones are added to it.
  std::vector<connector::QuestionWithDifficulty> Draw(const connector::QuestionsWithDifficulty& wanted,
                                                      std::set<int>& seen, Chance& chance) const;

 private:
  using Questions = std::vector<connector::QuestionWithDifficulty>;

  std::map<std::string, Questions> _questions;  // by category or tag
  Questions _mixed;                             // of all categories, for everything else
};

}  // namespace vexmo::server
