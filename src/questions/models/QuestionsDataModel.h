/*
 * Holds a game's questions as rounds, each with its categories, and maps them to named fields.
 * Validity is shallow: a container passes once it has one entry, whatever that entry holds.
 */
#pragma once

#include "questions/models/CategoryDataModel.h"

namespace vexmo::questions {

struct QuestionsRoundDataModel {
  int roundIndex = 0;
  std::vector<CategoryDataModel> categories;  // on offer

  bool IsValid() const { return !categories.empty(); }
  const CategoryDataModel* GetCategoryById(std::string_view id) const;
  // The index must lie within `categories`; `at` throws std::out_of_range otherwise.
  const CategoryDataModel& GetCategoryByIndexInRound(int index) const { return categories.at(index); }

  static constexpr auto Fields() {
    using R = QuestionsRoundDataModel;
    return FieldTable(Field("roundIndex", &R::roundIndex), Field("categories", &R::categories));
  }
};

// All the questions of a game.
struct QuestionsDataModel {
  std::vector<QuestionsRoundDataModel> rounds;

  bool IsValid() const { return !rounds.empty(); }

  static constexpr auto Fields() { return FieldTable(Field("rounds", &QuestionsDataModel::rounds)); }
};

}  // namespace vexmo::questions
