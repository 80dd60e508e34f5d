/*
 * Writes a share as text and sets the label's width from text, picture and padding. The picture
 * counts only while a sprite is set, so SetAvatarSprite has to come before Show.
 */
#include "questions/answers/QuestionAnswerPercentageComponent.h"

namespace vexmo::questions {

void QuestionAnswerPercentageComponent::Show(int percentage) {
  _text->Content = std::to_string(percentage) + "%";
  const float picture = _avatarImage->Sprite() ? _avatarImage->Transform().Size().x : 0;
  Transform().SetWidth(_text->PreferredSize().x + picture + _padding);
}

void QuestionAnswerPercentageComponent::SetAvatarSprite(SpriteRef picture) {
  _avatarImage->Object().SetActive(picture != nullptr);
  _avatarImage->SetSprite(std::move(picture));
}

const Register<QuestionAnswerPercentageComponent> registered;

}  // namespace vexmo::questions
