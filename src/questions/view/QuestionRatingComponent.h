#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"

namespace vexmo::questions {

struct LocalizedQuestionRatingMessage {
  std::string Locale;
  std::string Message;

  static constexpr auto Fields() {
    using M = LocalizedQuestionRatingMessage;
    return FieldTable(Field("Locale", &M::Locale), Field("Message", &M::Message));
  }
};

struct QuestionRatingConfig {
  static constexpr std::string_view QuestionRatingKey = "QuestionRatingConfig";

  bool Enabled = false;
  std::string MinVersion = "1.0.0";
  float ShowProbability = 0;
  std::vector<LocalizedQuestionRatingMessage> LocalizedMessages;

  bool IsEnabled(std::string_view appVersion) const;

  static constexpr auto Fields() {
    using C = QuestionRatingConfig;
    return FieldTable(Field("Enabled", &C::Enabled), Field("MinVersion", &C::MinVersion),
                      Field("ShowProbability", &C::ShowProbability), Field("LocalizedMessages", &C::LocalizedMessages));
  }
};

// Now and then asks for a thumb up or down on the question just answered: the template "QuestionRating".
class QuestionRatingComponent : public Component {
 public:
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
