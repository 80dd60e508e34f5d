/*
 * Declares the screen that ties a chat thread to a list, an input field and the opponent's name
 * and avatar. SetModel has to bring an opponent before messages can be shown or sent. The private
 * methods mostly answer to events that Awake subscribes to, with the button and the input field
 * both leading to Submit, while Update follows the on-screen keyboard.
 */
#pragma once

#include "engine/canvas/InputField.h"
#include "social/avatar/UserAvatar.h"
#include "social/chat/ChatThreadManager.h"
#include "social/chat/ChatViewScrollerV2.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/fields/ChatInputField.h"
#include "ui/widgets/fields/VXChatSubmitButton.h"

namespace vexmo::social {

// The chat with a duel's opponent.
class ChatViewControllerV2 : public ui::BaseScrollerViewController<ChatViewModelV2, ChatViewScrollerV2> {
 public:
  // A model without an opponent is ignored, and the former one stays.
  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;
  void Update() override;

  static constexpr auto Fields() {
    using V = ChatViewControllerV2;
    return ExtendFields<BaseScrollerViewController>(
        Field("threadManager", &V::_chatThreadManager), Field("report", &V::_reportButton),
        Field("avatar", &V::_opponentAvatar), Field("name", &V::_opponentName), Field("welcome", &V::_welcomeMessage),
        Field("input", &V::_chatInputField), Field("submit", &V::_chatSubmitButton),
        Field("messageArea", &V::_scrollRectTransform));
  }

 private:
  InputField& Input() const { return *_chatInputField->InputField; }
  void UndoSelfBlock();
  void RefreshList();
  void MarkAsRead();
  void OnAnyThreadUpdated(const ChatThreadManager::Thread& thread);
  void OnTextChanged(std::string text);
  void OnSendClicked();
  void Submit(std::string text);
  void Report();
  void RefreshReportButton();

  Ref<ChatThreadManager> _chatThreadManager;
  Ref<ui::VXButton> _reportButton;
  Ref<UserAvatar> _opponentAvatar;
  Ref<Text> _opponentName;
  Ref<GameObject> _welcomeMessage;
  Ref<ui::ChatInputField> _chatInputField;
  Ref<ui::VXChatSubmitButton> _chatSubmitButton;
  Ref<GameObject> _scrollRectTransform;  // stands on the keyboard
  // None until SetModel gets a valid one. RefreshList fills its messages in place before handing
  // it to the scroller.
  std::shared_ptr<ChatViewModelV2> _model;
  // The share at the last frame, kept to notice a change.
  float _keyboardShare = 0;
};

}  // namespace vexmo::social
