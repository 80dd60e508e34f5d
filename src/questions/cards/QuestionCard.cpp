/*
 * Switches the card between plain text and a picture with its caption, and writes the question
 * into whichever is shown. The picture comes separately through SetPicture, into the frame that
 * SetQuestion has switched on.
 */
#include "questions/cards/QuestionCard.h"

#include "engine/core/Log.h"
#include "questions/pictures/FitPicture.h"
#include "services/extensions/StringExtensions.h"

namespace vexmo::questions {

void QuestionCard::Start() {
  const Vector2 size = Transform().Size();
  // A card of 500 by 1000 gives 0.5 * 0.9 = 0.45. A height of 0 leaves the ratio alone instead of
  // dividing by it.
  if (_pictureFitter && size.y > 0) _pictureFitter->Ratio = size.x / size.y * 0.9f;
}

void QuestionCard::SetQuestion(const QuestionDataModel& question) {
  const bool hasPicture = question.IsImageQuestion();
  _background->SetActive(true);
  _imageQuestionRawImage->Object().Parent()->SetActive(hasPicture);
  _imageQuestionTextContainer->SetActive(hasPicture);
  _questionText->Object().SetActive(!hasPicture);
  (hasPicture ? _imageQuestionText : _questionText)->Content =
      services::RemoveUnsupportedCharactersForTextComponent(question.question);
  // Writing the empty text too clears the credit of the last picture question.
  _sourceCreditText->Content = hasPicture && question.image ? question.image->credit : "";
}

void QuestionCard::SetPicture(const SpriteRef& picture) {
  if (!picture) return Log::Error("Image Question texture was null!");
  FitPicture(*_imageQuestionRawImage, picture, *_imageQuestionRawImage->Object().Parent());
}

void QuestionCard::HideContent() { _background->SetActive(false); }

const Register<QuestionCard> registered;

}  // namespace vexmo::questions
