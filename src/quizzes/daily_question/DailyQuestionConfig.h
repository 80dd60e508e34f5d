#pragma once

#include "economy/rewards/PartyRewardItem.h"
#include "engine/core/DateTime.h"

namespace vexmo::quizzes {

enum class DailyQuestionState { NotPlayed, Correct, Wrong };

struct DailyQuestionReward {
  int Score = 0;  // days answered, rightly or not
  std::vector<economy::PartyRewardItem> Items;

  static constexpr auto Fields() {
    return FieldTable(Field("Score", &DailyQuestionReward::Score), Field("Items", &DailyQuestionReward::Items));
  }
};

// One month of questions in one locale.
struct DailyQuestionEventConfig {
  std::string minVersion;
  std::string locale;
  std::string startTime, endTime;  // on the device's clock
  std::string categoryId;          // the questions' tag
  int eventId = 0;
  int questionsToFetch = 0;
  std::optional<std::vector<int>> questionIds;  // by day
  std::vector<DailyQuestionReward> rewards;

  DateTime Start() const;  // never, where it can't be read
  DateTime End() const;    // long ago, likewise
  int DayCount() const { return questionIds ? int(questionIds->size()) : 0; }
  std::optional<int> DayIndexOf(DateTime date) const;  // none outside the month of its start

  static constexpr auto Fields() {
    using E = DailyQuestionEventConfig;
    return FieldTable(Field("minVersion", &E::minVersion), Field("locale", &E::locale),
                      Field("startTime", &E::startTime), Field("endTime", &E::endTime),
                      Field("categoryId", &E::categoryId), Field("eventId", &E::eventId),
                      Field("questionsToFetch", &E::questionsToFetch), Field("questionIds", &E::questionIds),
                      Field("rewards", &E::rewards));
  }
};

struct DailyQuestionConfig {
  static constexpr const char* key = "DailyQuestionConfig";

  bool enabled = false;
  bool replayEnabled = false;
  std::vector<std::shared_ptr<const DailyQuestionEventConfig>> events;

  static constexpr auto Fields() {
    using C = DailyQuestionConfig;
    return FieldTable(Field("enabled", &C::enabled), Field("replayEnabled", &C::replayEnabled),
                      Field("events", &C::events));
  }
};

}  // namespace vexmo::quizzes
