/*
 * Moves through the messages and marks the chosen one as read.
 */
#include "shell/inbox/InboxSwiperModel.h"

namespace vexmo::shell {

// `Count()` needs `_messages` filled, so that has to stay declared before the index.
InboxSwiperModel::InboxSwiperModel(std::vector<InboxMessageData> messages)
    : _messages(std::move(messages)), _currentIndex(Count() - 1) {}

void InboxSwiperModel::SetCurrentIndex(int index) {
  _currentIndex = std::clamp(index, 0, Count() - 1);
  // Before the event, so that listeners who count unread messages leave this one out.
  _messages[_currentIndex].MarkAsRead();
  OnIndexChanged();
}

}  // namespace vexmo::shell
