#include "shell/inbox/ForcedInboxDisplayer.h"

#include "services/images/CloudImageCache.h"
#include "shell/inbox/InboxManager.h"

namespace vexmo::shell {

const RegisterComponent<ForcedInboxDisplayer> forcedInboxDisplayer("ForcedInboxDisplayer");

void ForcedInboxDisplayer::TryShowForcedPopup(const Action<int>& askAgain) {
  const auto* inbox = InboxManager::Instance();
  if (!inbox) return;
  const auto due = inbox->GetActiveMessages(true);
  if (due.empty()) return;

  const std::string url = due.front().ImageUrl.value_or("");
  auto& pictures = services::CloudImageCache::Instance();
  if (url.empty() || _missingPictures.contains(url) || pictures.Get(url)) return InboxManager::Show({due.front()});

  pictures.Get(url, {this, [this, url, askAgain](const SpriteRef& picture) {
                       if (picture) return askAgain(-1);
                       _missingPictures.insert(url);
                       TryShowForcedPopup(askAgain);
                     }});
}

}  // namespace vexmo::shell
