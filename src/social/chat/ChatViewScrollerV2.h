#pragma once

#include "social/chat/CellChatDate.h"
#include "social/chat/CellChatMessage.h"
#include "social/chat/ChatViewModelV2.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::social {

// The messages of a chat under their dates. It follows new ones while it stands at the end.
class ChatViewScrollerV2 : public ui::BaseScroller<ChatViewModelV2> {
 public:
  void ScrollToBottom();

  void Awake() override;
  void OnRectChange() override;

  static constexpr auto Fields() {
    return ExtendFields<ScrollerBase>(Field("measure", &ChatViewScrollerV2::_measuringCell));
  }

 protected:
  void AddCells() override;

 private:
  // Measuring a text is costly, so the records of a message are made once and kept while it stays in its place.
  struct Row {
    int64_t timestamp = 0, sender = 0;
    std::shared_ptr<CellChatDateData> date;  // none within a day
    std::shared_ptr<ChatMessageCellData> message;
  };
  Row MakeRow(const backend::ChatMessage& message, const Row* before);

  Ref<CellChatMessage> _measuringCell;
  std::vector<Row> _rows;
  float _measuredWidth = 0;
  bool _wasAtEnd = true;  // before the last rebuild
};

}  // namespace vexmo::social
