#pragma once

#include "engine/core/Geometry.h"
#include "questions/models/QuestionDataModel.h"

namespace vexmo::questions {

// One position of a round, with its variants: a text question, an image question or both.
struct QuestionTypeContainerDataModel {
  QuestionList questions;

  bool IsValid() const { return !questions.empty(); }
  // The image variant, unless there is none, text is forced or the screen reader is active. None when nothing fits.
  const QuestionDataModel* GetQuestion(bool forceText = false) const;
  const QuestionDataModel* GetTextQuestion() const;
  const QuestionDataModel* TryGetImageQuestion() const;

  static constexpr auto Fields() { return FieldTable(Field("questions", &QuestionTypeContainerDataModel::questions)); }
};

// A category as the views show it.
struct BaseCategoryDataModel {
  std::string id;
  std::string name;
  std::string color;  // "#RRGGBB"

  BaseCategoryDataModel() = default;
  BaseCategoryDataModel(std::string id, std::string name, std::string color)
      : id(std::move(id)), name(std::move(name)), color(std::move(color)) {}

  Colour GetColor() const;  // read once; white when it can't be
  bool IsValid() const { return !name.empty(); }

  static constexpr auto Fields() {
    using C = BaseCategoryDataModel;
    return FieldTable(Field("id", &C::id), Field("name", &C::name), Field("color", &C::color));
  }

 private:
  mutable std::optional<Colour> _parsedColor;
};

// A category with its questions of one round.
struct CategoryDataModel : BaseCategoryDataModel {
  using BaseCategoryDataModel::BaseCategoryDataModel;

  std::vector<QuestionTypeContainerDataModel> questions;

  const QuestionDataModel* GetQuestion(int position, bool forceText = false) const;
  // One for each position. Where no variant fits stands an empty question, which isn't valid.
  QuestionList GetQuestions(bool forceText = false) const;
  bool IsValid() const;
  std::string ToString() const { return "[CategoryDataModel] " + name; }

  static constexpr auto Fields() {
    return ExtendFields<BaseCategoryDataModel>(Field("questions", &CategoryDataModel::questions));
  }
};

}  // namespace vexmo::questions
