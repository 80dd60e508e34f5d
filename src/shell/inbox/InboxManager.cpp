/*
 * Keeps the messages meant for this player, sorted by their start, and opens the popup that shows
 * them. The list is loaded when the settings are there and again when they are updated. What is
 * active or unread isn't stored but worked out at each question, from the server's time and the
 * player's state.
 */
#include "shell/inbox/InboxManager.h"

#include "backend/HubModules.h"
#include "services/time/CommonHelper.h"
#include "shell/inbox/InboxPopupContainer.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

Ref<InboxManager>& Current() { return ProcessWide<Ref<InboxManager>>(); }

}  // namespace

InboxManager* InboxManager::Instance() { return Current(); }

void InboxManager::Awake() {
  Current() = this;
  auto* common = backend::FindModule<backend::CommonMethods>();
  if (!common) return;
  common->OnSettingsUpdated.Add({this, [this](const backend::SettingsData&) { TryInit(); }});
  // The settings may have come before this component was there to hear of it; without this the
  // list would wait for the next update.
  if (common->SettingsData().IsSet()) TryInit();
}

void InboxManager::TryInit() {
  auto config = InboxConfig::TryGet();
  if (!config) {
    // An empty inbox rather than an unknown one, so `TryShowFirstUnreadMessage` still opens the
    // popup.
    _messages.emplace();
    return;
  }
  // Only the audience is settled here. Dates run on while the list is kept, so `GetActiveMessages`
  // checks them.
  std::erase_if(config->Messages, [](const InboxMessageData& message) { return !message.IsForThisPlayer(); });
  if (config->Messages.empty()) return;
  // Stable, so that messages with the same start keep the order of the settings. Those without a
  // usable date come first.
  std::ranges::stable_sort(config->Messages, {}, &InboxMessageData::Start);
  _messages = std::move(config->Messages);
}

std::vector<InboxMessageData> InboxManager::GetActiveMessages(bool forcedOnly) const {
  std::vector<InboxMessageData> active;
  if (!_messages) return active;
  const DateTime now = services::CommonHelper::GetCurrentServerTime();
  for (const InboxMessageData& message : *_messages)
    if (message.IsActive(now) && (!forcedOnly || (message.ForceShow && !message.IsRead()))) active.push_back(message);
  return active;
}

int InboxManager::GetUnreadMessagesAmount() const {
  return int(std::ranges::count(GetActiveMessages(false), false, &InboxMessageData::IsRead));
}

void InboxManager::TryShowFirstUnreadMessage() const {
  // Passes on all active messages, read ones too; the popup starts at the last of them.
  if (_messages) Show(GetActiveMessages(false));
}

void InboxManager::Show(std::vector<InboxMessageData> messages) {
  const auto data = std::make_shared<InboxPopupData>();
  data->Messages = std::move(messages);
  ui::UISystem::Instance()->ShowPopup<InboxPopupContainer>(data, false);
}

const Register<InboxManager> registered;

}  // namespace vexmo::shell
