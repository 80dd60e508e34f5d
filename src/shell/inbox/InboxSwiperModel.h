#pragma once

#include "engine/core/Event.h"
#include "shell/inbox/InboxConfig.h"

namespace vexmo::shell {

// Which of one or more messages is in front, at first the newest. One that is chosen has been read.
class InboxSwiperModel {
 public:
  Event<> OnIndexChanged;  // also when a step beyond the end leaves it as it was

  explicit InboxSwiperModel(std::vector<InboxMessageData> messages);

  const std::vector<InboxMessageData>& Messages() const { return _messages; }
  int Count() const { return int(_messages.size()); }
  int CurrentIndex() const { return _currentIndex; }
  void SetCurrentIndex(int index);
  void ShowNext() { SetCurrentIndex(_currentIndex + 1); }
  void ShowPrevious() { SetCurrentIndex(_currentIndex - 1); }

 private:
  std::vector<InboxMessageData> _messages;
  int _currentIndex = 0;
};

}  // namespace vexmo::shell
