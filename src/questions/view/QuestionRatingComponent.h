#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"
#include "questions/view/QuestionRatingConfig.h"

namespace vexmo::questions {

// Now and then asks for a thumb up or down on the question just answered: the template "QuestionRating".
class QuestionRatingComponent : public Component {
 public:
  static QuestionRatingConfig GetConfig();  // switched off until the server has sent it
  static bool IsEnabled();
  static bool Probability(float probability);  // true with this chance

  void TryShow(int64_t revisionId);
  void Hide();

  void Awake() override;

  static constexpr auto Fields() {
    using R = QuestionRatingComponent;
    return FieldTable(Field("message", &R::_message), Field("thumbsUp", &R::_thumbsUpButton),
                      Field("thumbsDown", &R::_thumbsDownButton), Field("group", &R::_canvasGroup));
  }

 private:
  void Show();
  void Prepare(bool isInteractable);
  void OnThumbs(bool isUp);

  Ref<Text> _message;
  Ref<Button> _thumbsUpButton, _thumbsDownButton;
  Ref<CanvasGroup> _canvasGroup;
  int64_t _revisionId = 0;
};

}  // namespace vexmo::questions
