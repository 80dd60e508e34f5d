/*
 * Carries the texts and the button of a card as plain data mapped to named fields.
 */
#pragma once

#include "engine/data/Fields.h"

namespace vexmo::questions {

// The card that follows a special quiz.
struct SpecialQuizEndCardDataModel {
  bool hasEndCard = false;
  std::string headline;
  std::string content;
  std::string buttonText;
  std::string buttonURL;

  // Looks at the four texts only, so a card with `hasEndCard` set still counts as empty when all
  // of them are.
  bool IsEmpty() const { return headline.empty() && content.empty() && buttonText.empty() && buttonURL.empty(); }

  static constexpr auto Fields() {
    using C = SpecialQuizEndCardDataModel;
    return FieldTable(Field("hasEndCard", &C::hasEndCard), Field("headline", &C::headline),
                      Field("content", &C::content), Field("buttonText", &C::buttonText),
                      Field("buttonURL", &C::buttonURL));
  }
};

}  // namespace vexmo::questions
