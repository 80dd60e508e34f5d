/*
 * Describes the settings of the question rating and, through the Fields tables, the keys they are
 * read by. The texts come as a list with one locale each, which is searched for the player's.
 */
#pragma once

#include "engine/data/Fields.h"

namespace vexmo::questions {

struct LocalizedQuestionRatingMessage {
  std::string Locale;
  std::string Message;

  static constexpr auto Fields() {
    using M = LocalizedQuestionRatingMessage;
    return FieldTable(Field("Locale", &M::Locale), Field("Message", &M::Message));
  }
};

struct QuestionRatingConfig {
  static constexpr std::string_view QuestionRatingKey = "QuestionRatingConfig";

  bool Enabled = false;
  std::string MinVersion = "1.0.0";
  // A chance from 0 to 1, drawn anew at each try to show.
  float ShowProbability = 0;
  // A locale without an entry here gets no rating.
  std::vector<LocalizedQuestionRatingMessage> LocalizedMessages;

  bool IsEnabled(std::string_view appVersion) const;

  static constexpr auto Fields() {
    using C = QuestionRatingConfig;
    return FieldTable(Field("Enabled", &C::Enabled), Field("MinVersion", &C::MinVersion),
                      Field("ShowProbability", &C::ShowProbability), Field("LocalizedMessages", &C::LocalizedMessages));
  }
};

}  // namespace vexmo::questions
