#include "shell/Start.h"

#include "backend/Vantor.h"
#include "engine/objects/Template.h"
#include "platform/AddressOpener.h"
#include "services/singletons/PersistentSingleton.h"
#include "shell/inbox/InboxManager.h"
#include "shell/push/PushMessagingModule.h"
#include "ui/notifications/NotificationView.h"
#include "ui/seams/Inbox.h"

namespace vexmo::shell {

namespace {

// Keeps the modules beside it over all scenes.
class SdkSystem : public services::PersistentSingleton<SdkSystem> {};

class InboxOfTheScene : public ui::Inbox {
 public:
  bool HasUnreadMessages() const override { return GetUnreadMessagesAmount() > 0; }
  int GetUnreadMessagesAmount() const override {
    const auto* manager = InboxManager::Instance();
    return manager ? manager->GetUnreadMessagesAmount() : 0;
  }
  void TryShowFirstUnreadMessage() override {
    if (const auto* manager = InboxManager::Instance()) manager->TryShowFirstUnreadMessage();
  }
};

// With a stored account they send requests as soon as they start.
Routine StartPushModules() {
  Until hasHub(&backend::Vantor::HasInstance);
  co_await hasHub;
  Instantiate(Templates::Named("PushModules"));
}

// Over the help and the terms too, which can be open before there is a layer for notices.
void ShowAddress(const std::string& address) {
  const auto notice = std::make_shared<ui::NotificationViewModel>();
  notice->text = address;
  Instantiate(*Templates::Named("AddressNotice").GetComponent<ui::NotificationView>()).Show(notice, {});
}

}  // namespace

void Start() {
  services::Seam<ui::Inbox>::Fill(std::make_unique<InboxOfTheScene>());
  PushMessagingModule::InitMessagingWrapper();
  platform::AddressOpener::Get().OnNoProgram.Add(&ShowAddress);
  Routines::Start(StartPushModules());
}

const Register<SdkSystem> registered;

}  // namespace vexmo::shell
