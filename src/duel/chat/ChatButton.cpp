/*
 * Keeps a button's badge and spoken label in step with the unread messages of one room, and opens
 * that room's chat. Init names the room, and until then the other methods find none and do
 * nothing. Chat events refresh the badge, while OnEnable sets both badge and label. Opening the
 * chat sets _chatViewOpened, which makes the next OnEnable clear the badge instead of counting.
 */
#include "duel/chat/ChatButton.h"

#include "backend/HubModules.h"
#include "backend/chat/ChatMethods.h"
#include "duel/lists/RoomService.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"
#include "services/texts/ScriptLocalization.h"
#include "social/chat/ChatViewControllerV2.h"
#include "social/chat/VexmoChatWrapper.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using social::VexmoChatWrapper;

namespace {

bool IsChatOpen(const multiplayer::IRoom& room) {
  return VexmoChatWrapper::ChatIsEnabled(Duel::GetGameStatus(room), Duel::GetOpponent(room));
}

multiplayer::RoomPtr FindRoom(const std::string& roomId) {
  // The id is empty before Init, and a room can be gone later, so callers have to expect null.
  return roomId.empty() ? nullptr : RoomService::Instance().TryGetRoom(roomId);
}

}  // namespace

void ChatButton::Awake() {
  _button->OnClick.Add({this, &ChatButton::OpenChat});
  // Without the chat module the badge still changes in OnEnable, but not while the button stays on
  // screen.
  if (auto* chats = backend::FindModule<backend::ChatMethods>()) {
    chats->OnOverviewRefresh.Add({this, &ChatButton::RefreshBadge});
    chats->OnIndvidualChatThreadUpdated.Add({this, &ChatButton::OnNewChatThreadCreated});
  }
}

void ChatButton::Init(const std::string& roomId) {
  _roomId = roomId;
  _featureLock->Init(VexmoChatWrapper::FeatureName);
  // The component may have been enabled before it had a room, and that call returned without
  // setting anything.
  OnEnable();
}

void ChatButton::OnEnable() {
  if (!FindRoom(_roomId)) return;
  // Read and cleared in one step, so just the first enabling after a chat takes this path and
  // later ones count again.
  if (std::exchange(_chatViewOpened, false)) {
    _notification->Init(0, false);
    return SetSpokenLabel(false);
  }
  RefreshBadge();
  SetSpokenLabel(VexmoChatWrapper::GetUnreadMessagesCount(_roomId) > 0);
}

// A screen that is only hidden behind the chat is never enabled again.
void ChatButton::OnChatHidden() {
  // If the button is inactive now, the flag stays set for its own OnEnable. If that has already
  // run, the flag is false and nothing happens twice.
  if (_chatViewOpened && IsActiveAndEnabled()) OnEnable();
}

void ChatButton::OnNewChatThreadCreated(const std::shared_ptr<backend::ChatThread>& thread) {
  Log::Information("ChatButton, OnNewChatThreadCreated: {0}", thread->Id().value_or(backend::ChatThreadId()).LongId);
  RefreshBadge();
}

void ChatButton::RefreshBadge() {
  if (const auto room = FindRoom(_roomId))
    _notification->Init(VexmoChatWrapper::GetUnreadMessagesCount(_roomId), IsChatOpen(*room));
}

void ChatButton::OpenChat() {
  const auto room = FindRoom(_roomId);
  // Checked again at the tap, since the game's status may have changed since the badge was drawn.
  if (!room || !IsChatOpen(*room)) return;
  const auto model = std::make_shared<social::ChatViewModelV2>();
  model->Opponent = Duel::GetOpponent(*room);
  if (auto* chat = ui::UISystem::Instance()->ShowFullScreen<social::ChatViewControllerV2>(model))
    chat->OnHidden.Add({this, &ChatButton::OnChatHidden});
  _chatViewOpened = true;
  onClick();
}

void ChatButton::SetSpokenLabel(bool hasUnreadMessages) {
  auto* label = _button->GetComponent<platform::ScreenReaderElement>();
  // The label is only kept up while a screen reader is on.
  if (!label || !platform::ScreenReader::Get().IsEnabled()) return;
  label->SpokenText = hasUnreadMessages ? Terms::NEW_MESSAGE_DESC() : Terms::accessibility_chat_access();
}

const Register<ChatButton> registered;

}  // namespace vexmo::duel
