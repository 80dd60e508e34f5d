/*
 * Keeps a local list of wanted topics and brings the push service in line with it. The constructor
 * gives a new list its default topics and then sends the whole state once; after that, Subscribe
 * and Unsubscribe change both sides.
 */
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

std::vector<std::string> TopicsOfMarket() {
  return {TopicNames::GetArenaCategoriesTopic(), TopicNames::GetDailyQuizTopic()};
}
}  // namespace

TopicPushHandler::TopicPushHandler(CountryLocalDataWrapper localData) : _localData(std::move(localData)) {
  const auto topics = TopicsOfMarket();
  if (!_localData.HaveAssignDefaultTopics()) _localData.AssignDefaultTopics(topics);
  ValidateSubscriptions(topics);
}

void TopicPushHandler::ValidateSubscriptions(const std::vector<std::string>& currentTopics) const {
  // Only the service is told; the list stays as it is. With "a-de" and "a-en" listed and "a-en"
  // and "q-en" current, "a-de" is unsubscribed, "a-en" subscribed and "q-en" left alone.
  for (const std::string& topic : _localData.GetPushTopicIds())
    if (std::ranges::count(currentTopics, topic) == 0) Forget(MessagingWrapper::UnsubscribeAsync(topic));
  for (const std::string& topic : currentTopics)
    if (IsListeningToTopic(topic)) Forget(MessagingWrapper::SubscribeAsync(topic));
}

// Listed topics of another market don't count here.
bool TopicPushHandler::IsListeningToAny() const {
  return std::ranges::any_of(TopicsOfMarket(), [&](const std::string& topic) { return IsListeningToTopic(topic); });
}

void TopicPushHandler::UnsubscribeFromAll() {
  for (const std::string& topic : TopicsOfMarket()) Unsubscribe(topic);
}

void TopicPushHandler::Subscribe(const std::string& topic) {
  // The list is changed without waiting for the service to answer.
  Forget(MessagingWrapper::SubscribeAsync(topic));
  _localData.AddTopic(topic);
}

void TopicPushHandler::Unsubscribe(const std::string& topic) {
  Forget(MessagingWrapper::UnsubscribeAsync(topic));
  _localData.RemoveTopic(topic);
}

}  // namespace vexmo::shell
