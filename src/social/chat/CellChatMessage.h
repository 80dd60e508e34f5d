/*
 * Holds a chat message's record and the cell that draws it. The list measures each text with a
 * separate hidden cell and stores the result in the record, so a row's height is known before the
 * row is shown.
 */
#pragma once

#include "social/chat/ChatBubbleComponent.h"
#include "ui/lists/CellView.h"

namespace vexmo::social {

struct ChatMessageCellData : ui::BaseCellData {
  bool IsLocalUser = false;
  std::string Message;
  DateTime MessageTime;  // UTC
  Colour TextColor, BackgroundColor;
  // Filled from Measure(); until then the row's height is 0.
  float HeightOverride = 0;

  TimeSpan ElapsedTime() const { return Clock::UtcNow() - MessageTime; }

 protected:
  float CalculateHeight() const override { return HeightOverride; }
};

class CellChatMessage : public ui::CellView<ChatMessageCellData> {
 public:
  void Init() override;
  void RefreshCellView() override { Init(); }

  // The height that this record needs in a cell as wide as this one, which is left hidden.
  float Measure(const std::shared_ptr<ChatMessageCellData>& data);

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("local", &CellChatMessage::_localChatBubble),
                                  Field("opponent", &CellChatMessage::_opponentChatBubble));
  }

 private:
  // Needs a record, as _data is read without a check.
  ChatBubbleComponent& Bubble() const { return _data->IsLocalUser ? *_localChatBubble : *_opponentChatBubble; }

  Ref<ChatBubbleComponent> _localChatBubble, _opponentChatBubble;
};

}  // namespace vexmo::social
