/*
 * Runs the chat screen: it loads an opponent, shows the messages, sends new ones and keeps the
 * draft. SetModel connects the thread manager to the opponent; from then on thread updates,
 * overview refreshes and sent messages lead to RefreshList, which reads the messages anew,
 * rebuilds the list and marks them as read if the screen is in front. Handlers that need the
 * opponent check for a model first, since Awake hooks up the events without one.
 */
#include "social/chat/ChatViewControllerV2.h"

#include "account/VexmoUserExtensions.h"
#include "backend/HubModules.h"
#include "engine/core/Strings.h"
#include "platform/OnScreenKeyboard.h"
#include "platform/ScreenReader.h"
#include "services/audio/GameSounds.h"
#include "social/chat/VexmoChatMethodsV2.h"
#include "social/chat/VexmoChatWrapper.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/report/ReportUserPopup.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::social {

using account::VexmoUserExtensions;

void ChatViewControllerV2::Awake() {
  using V = ChatViewControllerV2;
  _reportButton->OnClick.Add({this, &V::Report});
  _chatSubmitButton->OnClick = {this, &V::OnSendClicked};
  Input().OnSubmit.Add({this, &V::Submit});
  Input().OnValueChanged.Add({this, &V::OnTextChanged});
  Input().ShowsTextAboveKeyboard = true;
  _chatThreadManager->OnChatThreadManagerUpdate.Add({this, &V::RefreshList});
  OnFront.Add({this, [this](bool) { MarkAsRead(); }});
  OnRefresh.Add({this, &V::RefreshReportButton});
  if (auto* chats = backend::FindModule<backend::ChatMethods>()) {
    chats->OnOverviewRefresh.Add({this, &V::RefreshList});
    chats->OnIndvidualChatThreadUpdated.Add({this, &V::OnAnyThreadUpdated});
  }
}

void ChatViewControllerV2::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<ChatViewModelV2>(viewModel);
  if (!model || !model->IsValid()) return;
  UndoSelfBlock();
  // Set before Initialize, which announces a thread it finds at once and so calls RefreshList,
  // which needs the model.
  _model = model;
  _chatThreadManager->Initialize(VexmoUserExtensions::GetLocalUserId(), _model->Opponent->userId);
  _opponentAvatar->SetAvatar(_model->Opponent->GetCosmeticsData());
  _opponentName->Content = _model->Opponent->username.value_or("");
  // Puts back what the player had typed to this opponent; OnTextChanged stores it under the same
  // ID.
  if (auto* chats = VexmoChatWrapper::ChatMethodsV2()) Input().SetValue(chats->Draft(_model->Opponent->userId));
  // Needed for a chat without a thread, where Initialize announces nothing.
  RefreshList();
  WhenInFront([] { platform::ScreenReader::Get().FocusTop(); });
}

void ChatViewControllerV2::UndoSelfBlock() {
  auto& friends = VexmoFriendMethods::Instance();
  if (!friends.UserIsBlocked(VexmoUserExtensions::GetLocalUserId())) return;
  tracking::CrashReportModule::LogException(std::logic_error("Self-block detected, unblocking!"));
  friends.UnblockUser(VexmoUserExtensions::GetLocalUser()).Then(this, [this](const VexmoUser&) { RefreshList(); });
  Log::Error("How on earth did you block yourself?");
}

void ChatViewControllerV2::RefreshList() {
  const auto* chats = VexmoChatWrapper::ChatMethodsV2();
  if (!_model || !chats) return;
  chats->ReadMessages(_model->Opponent->userId, _model->ChatMessages);
  _scroller->Init(_model);
  _welcomeMessage->SetActive(_model->ChatMessages.empty());
  MarkAsRead();
}

void ChatViewControllerV2::MarkAsRead() {
  // Messages that arrive while the screen is not in front stay unread until OnFront calls this
  // again.
  if (!IsInFront()) return;
  if (const auto& thread = _chatThreadManager->GetChatThread())
    for (const backend::ChatMessage& each : thread->Messages())
      if (!each.Seen) platform::ScreenReader::Get().Speak(each.Message);
  _chatThreadManager->MarkAsRead();
}

// Older messages may have moved there.
void ChatViewControllerV2::OnAnyThreadUpdated(const ChatThreadManager::Thread& thread) {
  // The screen's own thread is left out: it reports through the thread manager, and MarkAsRead
  // raises this very event from within RefreshList.
  if (thread != _chatThreadManager->GetChatThread()) RefreshList();
}

void ChatViewControllerV2::OnTextChanged(std::string text) {
  _chatSubmitButton->SetValid(!IsBlank(text));
  auto* chats = VexmoChatWrapper::ChatMethodsV2();
  if (chats && _model) chats->Draft(_model->Opponent->userId) = std::move(text);
}

void ChatViewControllerV2::OnSendClicked() {
  Log::Information("OnClick");
  Submit(Input().Value());
}

void ChatViewControllerV2::Submit(std::string text) {
  CallAfter(0, [this] { Input().Select(); });  // sending takes the focus away, and the player writes on
  _chatSubmitButton->SetValid(false);
  // The input field's own submit also ends here, so blank text has to be caught apart from the
  // button's state.
  if (IsBlank(text) || !_model) return;
  _chatThreadManager->SendChatMessage(text);
  RefreshList();
  // Sending goes to the end even if the player had scrolled up to older messages.
  _scroller->ScrollToBottom();
  services::GameSounds::PlayMessageSend();
  Input().SetValue({});
}

void ChatViewControllerV2::Report() {
  if (_model) ReportUserPopup::Open(*_model->Opponent, _chatThreadManager->ThreadId(), *this, *_reportButton);
}

void ChatViewControllerV2::RefreshReportButton() {
  if (!_model) return;
  _reportButton->Text->Content = ReportUserPopup::ButtonLabel(*_model->Opponent);
  _chatInputField->Object().SetActive(!VexmoFriendMethods::Instance().UserIsBlocked(*_model->Opponent));
}

void ChatViewControllerV2::Update() {
  const float share = platform::OnScreenKeyboard::Get().CoveredShare();
  // Runs each frame, so only a changed share moves the area: at 0.4 its lower anchor goes to 0.4,
  // and the list returns to its end because its visible part has changed.
  if (share == std::exchange(_keyboardShare, share)) return;
  _scrollRectTransform->Transform.AnchorMin.y = share;
  _scroller->ScrollToBottom();
}

const Register<ChatViewControllerV2> registered;

}  // namespace vexmo::social
