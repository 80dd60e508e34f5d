/*
 * Couples a label to an optional timer: while that runs, its updates turn the time left into
 * points, and ResetTimer and OnAnswer set the label's look between questions.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "questions/timer/TimerController.h"

namespace vexmo::party {

// Shows what a correct answer is worth at this moment. The template "PartyTimer".
class PartyTimer : public Component {
 public:
  // QuestionContainerParty sets this from the event's timer score; ResetTimer shows it as the
  // starting value.
  int Max = 20;
  int Min = 0;

  void SetText(std::string text) { _labelText->Content = std::move(text); }
  void ResetTimer(float delay);
  void OnAnswer(bool isCorrect);

  void Awake() override;

  static constexpr auto Fields() {
    using T = PartyTimer;
    return FieldTable(Field("image", &T::_labelImage), Field("text", &T::_labelText),
                      Optional("timerController", &T::_timerController), Field("colour", &T::_regularBackgroundColor),
                      Field("correctColour", &T::_correctBackgroundColor),
                      Field("wrongColour", &T::_wrongBackgroundColor));
  }

 private:
  void OnTimerUpdated(float timeLeft);

  Ref<Image> _labelImage;
  Ref<Text> _labelText;
  // May be null, in which case Awake subscribes to nothing.
  Ref<questions::TimerController> _timerController;
  Colour _regularBackgroundColor, _correctBackgroundColor, _wrongBackgroundColor;
};

}  // namespace vexmo::party
