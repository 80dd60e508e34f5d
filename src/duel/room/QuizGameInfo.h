/*
 * Plain data that nests from QuizGameInfo through RoundData and Category down to Question, with
 * RerollOutcomePayload carrying a single RoundData on its own. Each type lists its members in
 * Fields() next to the key each goes by, so the stored form is bound to those strings and not to
 * the member names. A new member has to be added to its table as well, or it stays out of that
 * form.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "questions/models/ImageDataModel.h"

namespace vexmo::duel {

// The questions of a duel, as the server keeps them in its room.

struct Explanation {
  std::string Text;
  std::string LinkText;
  std::string LinkUrl;

  static constexpr auto Fields() {
    using E = Explanation;
    return FieldTable(Field("text", &E::Text), Field("linkText", &E::LinkText), Field("linkUrl", &E::LinkUrl));
  }
};

struct Statistics {
  int64_t CorrectCount = 0;
  int64_t Wrong1Count = 0;
  int64_t Wrong2Count = 0;
  int64_t Wrong3Count = 0;
  // Comes with the data under its own key; nothing here works it out from the four counts.
  int PercentCorrect = 0;

  static constexpr auto Fields() {
    using S = Statistics;
    return FieldTable(Field("correctCount", &S::CorrectCount), Field("wrong1Count", &S::Wrong1Count),
                      Field("wrong2Count", &S::Wrong2Count), Field("wrong3Count", &S::Wrong3Count),
                      Field("percentCorrect", &S::PercentCorrect));
  }
};

struct Question {
  int ID = 0;
  std::string QuestionType;
  std::string QuestionText;
  std::string CorrectAnswer;
  std::string Wrong1Answer;
  std::string Wrong2Answer;
  std::string Wrong3Answer;
  // The type is written as duel::Explanation because the member of the same name hides it inside
  // this struct.
  std::optional<duel::Explanation> Explanation;
  std::optional<questions::ImageReference> Image;
  std::optional<Statistics> Stats;
  // A pointer, since a struct can't hold itself by value. Copies of the question share the one
  // backup, which is const so that none changes it for the others.
  std::shared_ptr<const Question> BackupQuestion;  // in words, for one who can't see the picture

  static constexpr auto Fields() {
    using Q = Question;
    // Some keys differ from the members: QuestionText goes by "question" and Stats by
    // "statistics".
    return FieldTable(Field("id", &Q::ID), Field("type", &Q::QuestionType), Field("question", &Q::QuestionText),
                      Field("correct", &Q::CorrectAnswer), Field("wrong1", &Q::Wrong1Answer),
                      Field("wrong2", &Q::Wrong2Answer), Field("wrong3", &Q::Wrong3Answer),
                      Field("explanation", &Q::Explanation), Field("image", &Q::Image), Field("statistics", &Q::Stats),
                      Field("backup", &Q::BackupQuestion));
  }
};

struct Category {
  int ID = 0;
  std::string Name;
  std::string Color;
  std::vector<Question> Questions;

  static constexpr auto Fields() {
    using C = Category;
    return FieldTable(Field("id", &C::ID), Field("name", &C::Name), Field("color", &C::Color),
                      Field("questions", &C::Questions));
  }
};

struct RoundData {
  int RoundIndex = 0;
  std::vector<Category> Categories;  // to choose from

  static constexpr auto Fields() {
    return FieldTable(Field("roundIndex", &RoundData::RoundIndex), Field("categories", &RoundData::Categories));
  }
};

struct QuizGameInfo {
  std::string Locale;
  std::vector<RoundData> Rounds;

  static constexpr auto Fields() {
    return FieldTable(Field("locale", &QuizGameInfo::Locale), Field("rounds", &QuizGameInfo::Rounds));
  }
};

// Of "reroll_outcome": the round that takes the place of the one first offered.
struct RerollOutcomePayload {
  // Also present inside the data, as RoundData has a roundIndex of its own.
  int RoundIndex = 0;
  RoundData RerolledRoundData;

  static constexpr auto Fields() {
    using P = RerollOutcomePayload;
    return FieldTable(Field("roundIndex", &P::RoundIndex), Field("data", &P::RerolledRoundData));
  }
};

}  // namespace vexmo::duel
