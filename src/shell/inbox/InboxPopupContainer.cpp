/*
 * Fills the popup with its messages, or with a note when there are none. The swiper's model
 * reports each change of card, upon which the unread messages are counted again.
 */
#include "shell/inbox/InboxPopupContainer.h"

#include "services/texts/Localisation.h"

namespace vexmo::shell {

void InboxPopupContainer::SetModel(const ui::ViewModelRef& viewModel) {
  if (const auto data = ui::ModelAs<InboxPopupData>(viewModel)) _data = *data;
  const bool isEmpty = _data.Messages.empty();
  _noMessagesContainer->SetActive(isEmpty);
  _messagesLeftText->Object().SetActive(!isEmpty);
  // The model needs at least one message, as its index has no valid range without.
  if (isEmpty) return;

  const auto model = std::make_shared<InboxSwiperModel>(_data.Messages);
  model->OnIndexChanged.Add({this, &InboxPopupContainer::CountMessagesLeft});
  _swiper->Init(model);
  CountMessagesLeft();
  // Choosing the current card again marks it as read, which waits until the player can see it.
  WhenInFront([model] { model->SetCurrentIndex(model->CurrentIndex()); });
}

void InboxPopupContainer::CountMessagesLeft() {
  const auto unread = std::ranges::count(_data.Messages, false, &InboxMessageData::IsRead);
  _messagesLeftText->Content =
      FillIn(services::Localisation::Text("inbox_popup_messages_left"), {std::to_string(unread)});
}

const Register<InboxPopupContainer> registered;

}  // namespace vexmo::shell
