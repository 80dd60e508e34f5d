/*
 * Measures the text, sizes row and bubble, and repeats until a pass finds the bubble already as
 * wanted. Only then is the text remembered, and later passes end at once until the message
 * changes.
 */
#include "ui/fitting/ResizeChatCellWithText.h"

namespace vexmo::ui {

void ResizeChatCellWithText::FitNow() {
  constexpr int steps = 3;  // the width, the height within it, and a look whether both hold
  // Forgetting the text makes even an unchanged message be measured again.
  _currentText.reset();
  for (int step = 0; step < steps; ++step) UpdateSize();
}

void ResizeChatCellWithText::UpdateSize() {
  if (_currentText == _text->Content) return;
  RectTransform& bubble = _chatBubbleRectTransform->Transform;
  const Vector2 wanted = _text->PreferredSize() + _margins;
  const float height = std::clamp(wanted.y, MinCellHeight, MaxCellHeight);
  _cellLayoutElement->MinSize.y = height;
  float width = _cellRectTransform->Transform.Size().x - std::abs(bubble.LocalPosition().x);
  // A text that needs less than the room gets a narrower bubble, but not below the minimum: 200
  // becomes 300. A longer one takes the whole room.
  if (wanted.x < width) width = std::max(MinChatBubbleWidth, wanted.x);
  if (bubble.Size() == Vector2{width, height})
    _currentText = _text->Content;
  else
    bubble.SetSize({width, height});
}

const Register<ResizeChatCellWithText> registered;

}  // namespace vexmo::ui
