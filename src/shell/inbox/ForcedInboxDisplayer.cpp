/*
 * Shows the first forced message that is active and unread, as soon as its picture is at hand. A
 * picture that isn't there yet is fetched: its arrival only calls `askAgain`, while a failure
 * marks the address, so that the message goes without.
 */
#include "shell/inbox/ForcedInboxDisplayer.h"

#include "services/images/CloudImageCache.h"
#include "shell/inbox/InboxManager.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

void ForcedInboxDisplayer::TryShowForcedPopup(const Action<int>& askAgain) {
  const auto* inbox = InboxManager::Instance();
  if (!inbox) return;
  const auto due = inbox->GetActiveMessages(true);
  if (due.empty()) return;

  const std::string url = due.front().ImageUrl.value_or("");
  auto& pictures = services::CloudImageCache::Instance();
  // Nothing to wait for: no picture is named, it has failed before, or it is there already.
  if (url.empty() || _missingPictures.contains(url) || pictures.Get(url)) return InboxManager::Show({due.front()});

  const Ref<ui::UIViewController> page = ui::UISystem::Instance()->GetCurrentView();
  pictures.Get(url, {this, [this, url, askAgain, page](const SpriteRef& picture) {
                       if (picture) return askAgain(-1);
                       // Noted before the retry, which would otherwise ask for the same picture
                       // again.
                       _missingPictures.insert(url);
                       // A download can take long to fail, and the player may be answering a question by then.
                       if (ui::UISystem::Instance()->GetCurrentView() == page) TryShowForcedPopup(askAgain);
                     }});
}

const Register<ForcedInboxDisplayer> registered;

}  // namespace vexmo::shell
