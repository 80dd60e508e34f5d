#include "shell/push/PushTopic.h"

#include "account/LocalPlayer.h"
#include "shell/push/PushMessagingModule.h"

namespace vexmo::shell {

namespace {

bool& MayNotify() { return account::PrivateState().Settings().pushNotificationsEnabled; }
}  // namespace

void PushTopic::Init(std::string topicId, std::shared_ptr<TopicPushHandler> pushHandler, const std::string& header) {
  _topicId = std::move(topicId);
  _pushHandler = std::move(pushHandler);
  _toggleButton->OnClick.Add({this, &PushTopic::ToggleButtonClicked});
  _toggle->Toggle(MayNotify() && _pushHandler->IsListeningToTopic(_topicId), true);
  _headerText->Content = header;
}

// The first topic that is switched on allows notices, also for who has said no before; the last one takes all away.
void PushTopic::ToggleButtonClicked() {
  if (!MayNotify()) _pushHandler->UnsubscribeFromAll();  // they all show as off
  const bool isOn = _toggle->Toggle();
  isOn ? _pushHandler->Subscribe(_topicId) : _pushHandler->Unsubscribe(_topicId);
  if (isOn) PushMessagingModule::AskForPushPermission();
  MayNotify() = _pushHandler->IsListeningToAny();
  account::PrivateState().Settings().pushNotificationsPopupViewed = true;  // whoever has chosen isn't asked
  account::PrivateState().Save(false);
}

const Register<PushTopic> registered;

}  // namespace vexmo::shell
