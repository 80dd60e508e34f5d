/*
 * Shows the unread count from the Inbox seam and passes a click on to it. The seam is looked up at
 * each use and may be absent, which counts as no messages.
 */
#include "ui/mainlayer/InboxButton.h"

#include "platform/ScreenReader.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/seams/Inbox.h"
#include "ui/views/UIViewController.h"

namespace vexmo::ui {

void InboxButton::CompleteTemplate() {
  if (!_button) _button = GetComponent<Button>();
  if (!_accessibilityElement) _accessibilityElement = GetComponent<platform::ScreenReaderElement>();
}

void InboxButton::Start() {
  _button->OnClick.Add({this, &InboxButton::OnButtonClick});
  RefreshWithView(*this, {this, &InboxButton::UpdateMessageCount});
  // Fills in the badge at once, without waiting for the refresh registered above.
  UpdateMessageCount();
}

void InboxButton::UpdateMessageCount() {
  const auto* inbox = services::Seam<Inbox>::Get();
  const int unread = inbox ? inbox->GetUnreadMessagesAmount() : 0;
  // The badge follows HasUnreadMessages and not the number, so the two answers of the inbox have
  // to agree.
  _badge->SetActive(inbox && inbox->HasUnreadMessages());
  _messageCountText->Content = std::to_string(unread);
  UpdateAccessibilityButton(unread);
}

void InboxButton::UpdateAccessibilityButton(int unreadMessages) {
  // While the screen reader is off the spoken text keeps its last value.
  if (!_accessibilityElement || !platform::ScreenReader::Get().IsEnabled()) return;
  _accessibilityElement->SpokenText = unreadMessages < 1 ? Terms::accessibility_inbox() : Terms::NEW_MESSAGE_DESC();
}

void InboxButton::OnButtonClick() {
  if (auto* inbox = services::Seam<Inbox>::Get()) inbox->TryShowFirstUnreadMessage();
}

const Register<InboxButton> registered;

}  // namespace vexmo::ui
