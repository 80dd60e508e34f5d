/*
 * Sizes the object to the text's preferred size, but measures again only when the content has
 * changed.
 */
#include "ui/spare/ResizeWithText.h"

namespace vexmo::ui {

void ResizeWithText::CompleteTemplate() {
  if (!_rectTransform) _rectTransform = Object();
  if (!_text) _text = Object().GetComponentInChildren<Text>(true);
}

void ResizeWithText::Refresh() {
  // Nothing is remembered at first, so even an empty text is measured once.
  if (_currentText == _text->Content) return;
  _currentText = _text->Content;
  Vector2 size = _text->PreferredSize();
  if (_layoutElement) size = {std::max(size.x, _layoutElement->MinSize.x), std::max(size.y, _layoutElement->MinSize.y)};
  _rectTransform->Transform.SetSize(size);
}

const Register<ResizeWithText> registered;

}  // namespace vexmo::ui
