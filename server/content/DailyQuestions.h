#pragma once

#include "engine/core/DateTime.h"
#include "server/content/StoredQuestion.h"

namespace vexmo::server {

// Gives every day of the calendar a question. One comes again only when all others have had their day.
class DailyQuestions {
 public:
  explicit DailyQuestions(const std::vector<StoredQuestion>& pool);

  static std::string TagOf(DateTime month);                       // by which the game asks for them
  std::vector<StoredQuestion> OfTag(std::string_view tag) const;  // by day; none for any other tag

 private:
  std::vector<StoredQuestion> _order;
};

}  // namespace vexmo::server
