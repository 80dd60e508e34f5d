#pragma once

#include "account/VexmoUser.h"

namespace vexmo::social {

struct VexmoUserStatisticsSpecialYearly {
  int numberOfQuestionsAnswered = 0;
  int numberOfQuestionsCorrect = 0;
  int numberOfQuizzes = 0;

  static constexpr auto Fields() {
    using S = VexmoUserStatisticsSpecialYearly;
    return FieldTable(Field("numberOfQuestionsAnswered", &S::numberOfQuestionsAnswered),
                      Field("numberOfQuestionsCorrect", &S::numberOfQuestionsCorrect),
                      Field("numberOfQuizzes", &S::numberOfQuizzes));
  }
};

struct VexmoFriendStatisticsSpecialYearly {
  VexmoUserStatisticsSpecialYearly apiYearlyQuizStatistics;
  account::VexmoUser user;

  static constexpr auto Fields() {
    using S = VexmoFriendStatisticsSpecialYearly;
    return FieldTable(Field("apiYearlyQuizStatistics", &S::apiYearlyQuizStatistics), Field("user", &S::user));
  }
};

struct SpecialQuizzesYearlyStatisticsResponse : connector::Response {
  VexmoUserStatisticsSpecialYearly myYearlyStatistics;
  SingleOrArray<VexmoFriendStatisticsSpecialYearly> yearlyToplistWithStatistics;

  static constexpr auto Fields() {
    using R = SpecialQuizzesYearlyStatisticsResponse;
    return ExtendFields<Response>(Field("myYearlyStatistics", &R::myYearlyStatistics),
                                  Field("yearlyToplistWithStatistics", &R::yearlyToplistWithStatistics));
  }
};

}  // namespace vexmo::social
