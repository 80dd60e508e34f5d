#include "shell/push/PushTopic.h"

namespace vexmo::shell {

const RegisterComponent<PushTopic> pushTopic("PushTopic");

void PushTopic::Init(std::string topicId, std::shared_ptr<TopicPushHandler> pushHandler, const std::string& header) {
  _topicId = std::move(topicId);
  _pushHandler = std::move(pushHandler);
  _toggleButton->OnClick.Add({this, &PushTopic::ToggleButtonClicked});
  _toggle->Toggle(_pushHandler->IsListeningToTopic(_topicId), true);
  _headerText->Content = header;
}

void PushTopic::ToggleButtonClicked() {
  if (_toggle->Toggle())
    _pushHandler->Subscribe(_topicId);
  else
    _pushHandler->Unsubscribe(_topicId);
}

}  // namespace vexmo::shell
