#pragma once

#include "engine/canvas/AspectRatioFitter.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "questions/models/QuestionDataModel.h"

namespace vexmo::questions {

// The face of a card with the question's text, or its picture and caption: the template "QuestionCard".
class QuestionCard : public Component {
 public:
  void SetQuestion(const QuestionDataModel& question);  // all but the picture
  void SetPicture(const SpriteRef& picture);
  void HideContent();

  Button& Background() const { return *_button; }
  Text& QuestionText() const { return *_questionText; }
  Text& NumberText() const { return *_questionNumberText; }  // hidden, until a mode wants "2/3" there

  void Start() override;

  static constexpr auto Fields() {
    using C = QuestionCard;
    return FieldTable(Field("button", &C::_button), Field("content", &C::_background), Field("text", &C::_questionText),
                      Field("number", &C::_questionNumberText), Field("picture", &C::_imageQuestionRawImage),
                      Field("captionBox", &C::_imageQuestionTextContainer), Field("caption", &C::_imageQuestionText),
                      Field("credit", &C::_sourceCreditText), Optional("pictureFitter", &C::_pictureFitter));
  }

 private:
  Ref<Button> _button;
  Ref<GameObject> _background;
  Ref<Text> _questionText;
  Ref<Text> _questionNumberText;
  Ref<Image> _imageQuestionRawImage;  // its parent frames it
  Ref<GameObject> _imageQuestionTextContainer;
  Ref<Text> _imageQuestionText;
  Ref<Text> _sourceCreditText;
  Ref<AspectRatioFitter> _pictureFitter;
};

}  // namespace vexmo::questions
