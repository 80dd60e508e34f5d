#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::questions {

// The label of an answer's share, as wide as what it shows.
class QuestionAnswerPercentageComponent : public Component {
 public:
  void Show(int percentage);
  void SetAvatarSprite(SpriteRef picture);  // none for no picture

  static constexpr auto Fields() {
    using P = QuestionAnswerPercentageComponent;
    return FieldTable(Field("text", &P::_text), Field("avatar", &P::_avatarImage), Field("padding", &P::_padding));
  }

 private:
  Ref<Text> _text;
  Ref<Image> _avatarImage;
  float _padding = 0;  // left and right together
};

}  // namespace vexmo::questions
