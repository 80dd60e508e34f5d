#include "shell/push/TopicPushHandler.h"

#include "shell/push/TopicNames.h"
#include "tracking/wrappers/MessagingWrapper.h"

namespace vexmo::shell {

using tracking::MessagingWrapper;

namespace {
// The list counts, whatever the service says: the next login subscribes by it again.
void Forget(const Promise<>& request) {
  request.Catch([](const std::exception&) {});
}
}  // namespace

TopicPushHandler::TopicPushHandler(CountryLocalDataWrapper localData) : _localData(std::move(localData)) {
  const std::vector topics{TopicNames::GetArenaCategoriesTopic(), TopicNames::GetDailyQuizTopic()};
  if (!_localData.HaveAssignDefaultTopics()) _localData.AssignDefaultTopics(topics);
  ValidateSubscriptions(topics);
}

void TopicPushHandler::ValidateSubscriptions(const std::vector<std::string>& currentTopics) const {
  for (const std::string& topic : _localData.GetPushTopicIds())
    if (std::ranges::count(currentTopics, topic) == 0) Forget(MessagingWrapper::UnsubscribeAsync(topic));
  for (const std::string& topic : currentTopics)
    if (IsListeningToTopic(topic)) Forget(MessagingWrapper::SubscribeAsync(topic));
}

void TopicPushHandler::Subscribe(const std::string& topic) {
  Forget(MessagingWrapper::SubscribeAsync(topic));
  _localData.AddTopic(topic);
}

void TopicPushHandler::Unsubscribe(const std::string& topic) {
  Forget(MessagingWrapper::UnsubscribeAsync(topic));
  _localData.RemoveTopic(topic);
}

}  // namespace vexmo::shell
