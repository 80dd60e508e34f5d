/*
 * Puts the questions without a picture into one shuffled order and walks through it day by day,
 * starting over at its end. The order depends on the pool, so adding or removing a question can
 * change the whole calendar.
 */
#include "server/content/DailyQuestions.h"

#include <algorithm>

#include "server/core/Chance.h"

namespace vexmo::server {

constexpr std::string_view DailyTagPrefix = "daily-";

DailyQuestions::DailyQuestions(const std::vector<StoredQuestion>& pool) {
  std::ranges::copy_if(pool, std::back_inserter(_order), [](const auto& each) { return each.picture.empty(); });
  Chance chance;
  chance.Seed(1);  // a day keeps its question over a restart
  chance.Shuffle(_order);
}

std::string DailyQuestions::TagOf(DateTime month) { return std::string(DailyTagPrefix) + month.ToString("yyyy-MM"); }

std::vector<StoredQuestion> DailyQuestions::OfTag(std::string_view tag) const {
  if (!tag.starts_with(DailyTagPrefix) || _order.empty()) return {};
  const auto first = DateTime::Parse(std::string(tag.substr(DailyTagPrefix.size())) + "-01", "yyyy-MM-dd");
  std::vector<StoredQuestion> questions;
  if (!first) return questions;
  // The count runs on over all months. With 10 questions and 28 days before this month, its third
  // day gets _order[30 % 10], the first of them.
  const auto daysBefore = size_t((*first - DateTime()).Days());
  for (int day = 0; day < DateTime::DaysInMonth(first->Year(), first->Month()); ++day)
    questions.push_back(_order[(daysBefore + size_t(day)) % _order.size()]);
  return questions;
}

}  // namespace vexmo::server
