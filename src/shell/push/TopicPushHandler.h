#pragma once

#include "shell/push/CountryLocalDataWrapper.h"

namespace vexmo::shell {

// Keeps the subscriptions at the push service in line with the topics that the player wants.
class TopicPushHandler {
 public:
  explicit TopicPushHandler(CountryLocalDataWrapper localData);

  // Topics of a former market stay listed, so that they are on again when the player goes back to it.
  void ValidateSubscriptions(const std::vector<std::string>& currentTopics) const;
  void UnregisterAllPush() const { ValidateSubscriptions({}); }
  bool IsListeningToTopic(const std::string& topic) const { return _localData.ContainPushTopicId(topic); }
  bool IsListeningToAny() const;
  void Subscribe(const std::string& topic);
  void Unsubscribe(const std::string& topic);
  void UnsubscribeFromAll();

 private:
  CountryLocalDataWrapper _localData;
};

}  // namespace vexmo::shell
