#pragma once

#include <set>

#include "server/content/DailyQuestions.h"
#include "server/content/StoredQuestion.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

// The questions of server/data/questions. A file with a number is a category, one with a name holds those with a tag.
// The picture questions, which tools/pictures.py draws, each name their category.
class QuestionPool {
 public:
  explicit QuestionPool(const Handlers& handlers);

  // Texts, unless the type is "image" or "mixed". What `seen` has, what is about one of `subjects`, what has been dealt
  // more often and what the range excludes come only where there is too little else, and in this order last. The drawn
  // ones are added to `seen`, and what they are about to `subjects`.
  std::vector<connector::QuestionWithDifficulty> Draw(const connector::QuestionsWithDifficulty& wanted,
                                                      std::set<int>& seen, std::set<std::string>& subjects, Call& call,
                                                      const std::map<int, int>& timesDealt = {}) const;
  const StoredQuestion* Find(int id) const;  // among those of the categories; or none
  const DailyQuestions& Daily() const { return *_daily; }

 private:
  using Questions = std::vector<StoredQuestion>;

  std::map<std::string, Questions> _questions;  // by category or tag
  Questions _mixed;                             // of all categories, for everything else
  std::optional<DailyQuestions> _daily;
};

}  // namespace vexmo::server
