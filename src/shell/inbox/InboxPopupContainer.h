#pragma once

#include "engine/canvas/Button.h"
#include "shell/inbox/InboxSwiperView.h"
#include "ui/views/UIViewController.h"

namespace vexmo::shell {

struct InboxPopupData : ui::IViewModel {
  std::vector<InboxMessageData> Messages;  // the oldest first
};

// The messages as a row of cards, and how many of them are still unread.
class InboxPopupContainer : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    using I = InboxPopupContainer;
    return ExtendFields<UIViewController>(Field("swiper", &I::_swiper), Field("messagesLeft", &I::_messagesLeftText),
                                          Field("noMessages", &I::_noMessagesContainer));
  }

 private:
  void CountMessagesLeft();

  Ref<InboxSwiperView> _swiper;
  Ref<Text> _messagesLeftText;
  Ref<GameObject> _noMessagesContainer;
  InboxPopupData _data;
};

}  // namespace vexmo::shell
