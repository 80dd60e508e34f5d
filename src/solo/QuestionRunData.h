#pragma once

#include "engine/core/Owner.h"
#include "questions/models/CategoryDataModel.h"

namespace vexmo::questions {
class CategorySpriteMapper;
}

namespace vexmo::solo {

// The categories chosen for a level or a tier, and the questions fetched for them.
class QuestionRunData : public Owner {
 public:
  // Those to play, then the spares. None until the fetch has ended, and empty when it failed.
  std::optional<questions::QuestionList> Questions;
  std::vector<questions::CategoryDataModel> CategoryData;
  const questions::CategorySpriteMapper* CategoryMapper = nullptr;

  bool HasQuestions() const { return Questions.has_value(); }
  void SetCategories(std::vector<questions::CategoryDataModel> categories) { CategoryData = std::move(categories); }
  void SetCategorySpriteMapper(const questions::CategorySpriteMapper& mapper) { CategoryMapper = &mapper; }

 protected:
  static int CategoryNumber(const std::string& id);  // 0 for what is no number
  std::vector<int> CategoryIds() const;
};

}  // namespace vexmo::solo
