/*
 * Turns a chat's messages into rows, with a date above the first of each local day. AddCells keeps
 * the leading rows that still match the messages, has MakeRow build the rest and adds them all to
 * the list. It also notes whether the list stood at its end, which decides if it scrolls down once
 * the content is updated.
 */
#include "social/chat/ChatViewScrollerV2.h"

#include "account/VexmoUserExtensions.h"
#include "duel/lists/ChatMessageExtionsion.h"
#include "engine/objects/Palette.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::social {

void ChatViewScrollerV2::Awake() {
  BaseScroller::Awake();
  OnContentUpdated.Add({this, [this] {
                          if (_wasAtEnd) ScrollToBottom();
                        }});
}

void ChatViewScrollerV2::ScrollToBottom() { Scroller().SetScrollPosition(Scroller().ScrollSize()); }

void ChatViewScrollerV2::OnRectChange() {
  if (!_model) return;
  Init(_model);
  ScrollToBottom();
}

void ChatViewScrollerV2::AddCells() {
  constexpr float margin = 30;
  // Read before any cell is added: with a size of 1000, a position of 980 counts as the end and
  // 960 does not.
  _wasAtEnd = Scroller().ScrollPosition() > Scroller().ScrollSize() - margin;
  if (!_model) return;
  AddSpaceCell(margin);
  const auto& messages = _model->ChatMessages;
  if (messages.empty()) return;

  const float width = _measuringCell->Transform().Size().x;
  // The kept heights were measured at the old width, so a new width discards them all.
  if (width != std::exchange(_measuredWidth, width)) _rows.clear();
  const auto shows = [](const Row& row, const backend::ChatMessage& message) {
    return row.timestamp == message.Timestamp && row.sender == message.SenderUserId &&
           row.message->Message == message.Message;
  };
  // Cuts at the first difference: if the third of five messages changed, two rows stay and three
  // are made again. Later rows cannot stay, as a row's date depends on the one before it.
  _rows.erase(std::ranges::mismatch(_rows, messages, shows).in1, _rows.end());
  while (_rows.size() < messages.size())
    _rows.push_back(MakeRow(messages[_rows.size()], _rows.empty() ? nullptr : &_rows.back()));

  for (const Row& row : _rows) {
    if (row.date) AddCell(row.date);
    AddCell(row.message);
  }
  AddSpaceCell(margin);
}

ChatViewScrollerV2::Row ChatViewScrollerV2::MakeRow(const backend::ChatMessage& message, const Row* before) {
  Row row{message.Timestamp, message.SenderUserId, nullptr, std::make_shared<ChatMessageCellData>()};
  ChatMessageCellData& data = *row.message;
  data.IsLocalUser = account::VexmoUserExtensions::IsLocalUser(message.SenderUserId);
  data.Message = message.Message;
  data.MessageTime = duel::ChatMessageExtionsion::Date(message);
  data.TextColor = Palette::Named(data.IsLocalUser ? "White" : "ChatTheirText");
  data.BackgroundColor = data.IsLocalUser ? ui::Colors::ClearBlueColor : Palette::Named("Line");
  // Needs the text and the side set above, as the measuring cell reads both.
  data.HeightOverride = _measuringCell->Measure(row.message);

  // Compared in local time, so messages at 23:50 and 00:10 on the player's clock fall under two
  // dates.
  if (!before || before->message->MessageTime.ToLocal().Date() != data.MessageTime.ToLocal().Date()) {
    row.date = std::make_shared<CellChatDateData>();
    row.date->DateTime = data.MessageTime;
  }
  return row;
}

const Register<ChatViewScrollerV2> registered;

}  // namespace vexmo::social
