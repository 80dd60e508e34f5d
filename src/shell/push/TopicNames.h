#pragma once

#include <string>

namespace vexmo::shell {

// The topics of the player's market, and their names in statistics.
struct TopicNames {
  static std::string GetArenaCategoriesTopic() { return InThisMarket(GetArenaCategoriesTopicTrackingKey()); }
  static std::string GetDailyQuizTopic() { return InThisMarket(GetDailyQuizTopicTrackingKey()); }

  static std::string GetArenaCategoriesTopicTrackingKey() { return "arena-categories"; }
  static std::string GetDailyQuizTopicTrackingKey() { return "daily-quiz"; }
  static std::string GetLiveTopicTrackingKey() { return "live"; }

 private:
  static std::string InThisMarket(const std::string& subject);
};

}  // namespace vexmo::shell
