#pragma once

#include "engine/canvas/Button.h"
#include "engine/motion/Particles.h"
#include "platform/ScreenReaderElement.h"
#include "questions/answers/AnswerButtonUserMarker.h"
#include "questions/answers/QuestionAnswerStats.h"

namespace vexmo::questions {

enum class ButtonState { Default, Correct, Wrong };

// One answer of a question: the template "AnswerButton". It reports its tap, and later shows whether it was right, who
// chose it and how many players do. Right and wrong each have a sign and a motion as well as a colour.
class QuestionAnswerButton : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  static constexpr int NoStatistics = -1;

  // For the next question. The look stays until SetAsDefault.
  void Init(int answerIndex, std::string_view text, Action<int> click, int statsPercentage = NoStatistics,
            SpriteRef statsSprite = nullptr);
  void Dispose();
  void Disable() { _buttonClick = nullptr; }  // reports no more taps
  void SetInteractable(bool interactable) { _button->IsInteractable = interactable; }

  int AnswerIndex() const { return _answerIndex; }
  const std::string& Text() const { return _buttonText->Content; }
  ButtonState State() const { return _buttonState; }
  bool AwaitsTap() const { return _buttonClick && _button->Reacts(); }
  vexmo::Button& Button() const { return *_button; }
  platform::ScreenReaderElement* AccessibleButton() const { return _accessibleButton; }

  void SetAsCorrect();
  void SetAsWrong();
  void SetAsMissed();  // right, but time ran out: only framed
  void SetAsDefault();
  void AnimateToColor(Colour background, Colour text);
  void FlashCorrectColor(float delay);
  void AnimateFrameToColor(Colour colour, float delay);
  void MarkUserAnswer(const account::CosmeticsData& cosmetics, bool correct, float delay);

  void ShowStats(bool animate) { ShowAnswerStats(_statsPercentage, _statsSprite, animate, _buttonState); }
  void ShowAnswerStats(int percentage, SpriteRef picture, bool animate, ButtonState state);
  void HideAnswerStats();

  void OnPointerDown(const PointerEvent&) override;
  void OnPointerUp(const PointerEvent&) override;

  static constexpr auto Fields() {
    using B = QuestionAnswerButton;
    return FieldTable(
        Field("text", &B::_buttonText), Field("background", &B::_background), Field("button", &B::_button),
        Field("frame", &B::_feedbackFrame), Field("animation", &B::_animation),
        Field("frameClip", &B::_animationClipShowFrame), Field("correctClip", &B::_correctClip),
        Field("wrongClip", &B::_wrongClip), Field("defaultClip", &B::_defaultClip),
        Optional("markerA", &B::_userAMarker), Optional("markerB", &B::_userBMarker),
        Optional("stats", &B::_answerStats), Optional("sparks", &B::_sparks),
        Optional("debugMarker", &B::_correctAnswerMarker), Optional("accessibleButton", &B::_accessibleButton),
        Field("colour", &B::_colorDefault), Field("correctColour", &B::_colorCorrect),
        Field("wrongColour", &B::_colorWrong), Field("textColour", &B::_textColorDefault),
        Field("correctTextColour", &B::_textColorCorrect), Field("wrongTextColour", &B::_textColorWrong),
        Field("pressedTextColour", &B::_textColorPressedButton), Field("flashAmount", &B::_correctAnswerFlashAmount),
        Field("flashLength", &B::_correctAnswerFlashLength));
  }

 protected:
  virtual void CountAnswer() const;  // in the player's statistics

 private:
  void OnClick();
  void SetLook(ButtonState state, Colour background, Colour text, const ClipRef& clip);
  void TintStats(ButtonState state);
  void StopColourTweens();

  Ref<vexmo::Text> _buttonText;
  Ref<Image> _background;
  Ref<vexmo::Button> _button;
  Ref<Image> _feedbackFrame;
  Ref<ClipPlayer> _animation;
  ClipRef _animationClipShowFrame, _correctClip, _wrongClip, _defaultClip;
  Ref<AnswerButtonUserMarker> _userAMarker, _userBMarker;
  Ref<QuestionAnswerStats> _answerStats;
  Ref<GameObject> _correctAnswerMarker;
  Ref<Particles> _sparks;  // for a right answer that the player found
  Ref<platform::ScreenReaderElement> _accessibleButton;
  Colour _colorDefault, _colorCorrect, _colorWrong;
  Colour _textColorDefault, _textColorCorrect, _textColorWrong, _textColorPressedButton;
  int _correctAnswerFlashAmount = -1;  // ways there or back; below 0 for ever
  float _correctAnswerFlashLength = 0.6f;

  int _answerIndex = -1;
  Action<int> _buttonClick;
  bool _wasTapped = false;
  int _statsPercentage = NoStatistics;
  SpriteRef _statsSprite;
  ButtonState _buttonState = ButtonState::Default;
};

}  // namespace vexmo::questions
