/*
 * Joins the sprite's tag to the text at the end of the frame, after what the frame itself has
 * written.
 */
#include "ui/spare/InlineTextSprite.h"

namespace vexmo::ui {

void InlineTextSprite::CompleteTemplate() {
  if (!_text) _text = GetComponent<Text>();
}

void InlineTextSprite::AddSprite() { StartRoutine(InsertSprite()); }

Routine InlineTextSprite::InsertSprite() {
  // A further call while one is waiting ends here, so the tag goes in once.
  if (std::exchange(_addingSprite, true)) co_return;
  co_await EndOfFrame();
  _text->Content = _position == InlineSpritePosition::End ? _text->Content + _spriteRef : _spriteRef + _text->Content;
  _addingSprite = false;
}

const Register<InlineTextSprite> registered;

}  // namespace vexmo::ui
