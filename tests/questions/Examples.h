/*
 * Builds filled-in questions for tests, so that a test need only change the fields it is about.
 */
#pragma once

#include "questions/models/QuestionDataModel.h"

namespace vexmo::questions {

inline QuestionDataModel TextQuestion(std::string text = "Which one?") {
  return {.type = QuestionDataModel::TextType,
          .question = std::move(text),
          .correct = "Right",
          .wrong1 = "Near",
          .wrong2 = "Far",
          .wrong3 = "Absurd"};
}

// All four sizes share one address, so the picture comes from there whichever size is chosen. The
// type has to change along with the image, because TextQuestion sets TextType.
inline QuestionDataModel PictureQuestion(const std::string& address) {
  QuestionDataModel question = TextQuestion("What is this?");
  question.type = QuestionDataModel::ImageType;
  question.image = ImageDataModel::FromImageReference(
      ImageReference{.UrlLdpi = address, .UrlMdpi = address, .UrlHdpi = address, .UrlXhdpi = address});
  return question;
}

}  // namespace vexmo::questions
