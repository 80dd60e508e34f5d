#pragma once

#include "questions/models/ImageDataModel.h"

namespace vexmo::questions {

// What an answer is called everywhere. 1 to 3 are the wrong ones; views shuffle the buttons, never these.
struct AnswerIndex {
  static constexpr int None = -1;
  static constexpr int Correct = 0;
  static constexpr int Count = 4;
  static constexpr int GenericError = 8;
  static constexpr int TimeOut = 9;
};

// The shares of all players who chose each answer.
struct QuestionStatisticsDataModel {
  int correctAnswerPercent = 0;
  int wrong1AnswerPercent = 0;
  int wrong2AnswerPercent = 0;
  int wrong3AnswerPercent = 0;
  double correctAnswerRatio = 0;

  int GetPercentageByAnswerIndex(int index) const;
  int GetChosenOptionIndex() const;  // the most chosen one; of equals the first

  static constexpr auto Fields() {
    using S = QuestionStatisticsDataModel;
    return FieldTable(
        Field("correctAnswerPercent", &S::correctAnswerPercent), Field("wrong1AnswerPercent", &S::wrong1AnswerPercent),
        Field("wrong2AnswerPercent", &S::wrong2AnswerPercent), Field("wrong3AnswerPercent", &S::wrong3AnswerPercent),
        Field("correctAnswerRatio", &S::correctAnswerRatio));
  }
};

struct QuestionExplanationModel {
  std::string explanation;
  std::string linkText;
  std::string linkUrl;

  static constexpr auto Fields() {
    using E = QuestionExplanationModel;
    return FieldTable(Field("explanation", &E::explanation), Field("linkText", &E::linkText),
                      Field("linkUrl", &E::linkUrl));
  }
};

// A question as every mode hands it to the views.
struct QuestionDataModel {
  static constexpr const char* TextType = "TEXT";
  static constexpr const char* ImageType = "IMAGE";

  int64_t id = 0;
  std::string type;
  std::optional<ImageDataModel> image;
  std::string question;
  std::string correct;
  std::string wrong1;
  std::string wrong2;
  std::string wrong3;
  std::optional<QuestionStatisticsDataModel> questionStatistics;
  std::optional<QuestionExplanationModel> questionExplanation;
  std::string questionCategoryId;  // that it was fetched for

  bool IsImageQuestion() const { return type == ImageType; }
  bool IsTextQuestion() const { return type == TextType; }
  std::string GetAnswerOptionByIndex(int index) const;  // empty for what is no option
  bool IsValid() const;
  std::string ToString() const { return "[QuestionModel] question:" + question; }

  static constexpr auto Fields() {
    using Q = QuestionDataModel;
    return FieldTable(
        Field("id", &Q::id), Field("type", &Q::type), Field("image", &Q::image), Field("question", &Q::question),
        Field("correct", &Q::correct), Field("wrong1", &Q::wrong1), Field("wrong2", &Q::wrong2),
        Field("wrong3", &Q::wrong3), Field("questionStatistics", &Q::questionStatistics),
        Field("questionExplanation", &Q::questionExplanation), Field("questionCategoryId", &Q::questionCategoryId));
  }
};

using QuestionList = std::vector<QuestionDataModel>;

}  // namespace vexmo::questions
