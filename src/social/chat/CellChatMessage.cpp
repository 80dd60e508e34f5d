/*
 * Shows a message in one of two bubbles, the local player's or the opponent's, and hides the
 * other.
 */
#include "social/chat/CellChatMessage.h"

namespace vexmo::social {

void CellChatMessage::Init() {
  if (!_data) return;
  _localChatBubble->Object().SetActive(_data->IsLocalUser);
  _opponentChatBubble->Object().SetActive(!_data->IsLocalUser);
  Bubble().Init(_data->Message, _data->MessageTime, _data->BackgroundColor, _data->TextColor);
}

float CellChatMessage::Measure(const std::shared_ptr<ChatMessageCellData>& data) {
  Object().SetActive(false);
  // Has to come before Bubble(), which reads the record to choose the side.
  SetData(data);
  return Bubble().Resizer().GetCellHeight();
}

const Register<CellChatMessage> registered;

}  // namespace vexmo::social
