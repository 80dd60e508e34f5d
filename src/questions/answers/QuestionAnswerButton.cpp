/*
 * Runs one answer button from set-up through the tap to its result. Init clears the last
 * question's leftovers and stores the answer and callback; a tap is counted and then passed to
 * that callback. The owner decides the outcome and calls one of the SetAs methods, which mostly go
 * through SetLook for colours, statistics and clip. Markers of players, the frame and the
 * statistics lie on top and are optional in part.
 */
#include "questions/answers/QuestionAnswerButton.h"

#include "engine/motion/Tween.h"
#include "questions/PlayClip.h"
#include "questions/answers/HighlightCorrectAnswerHelper.h"
#include "questions/models/QuestionDataModel.h"
#include "services/extensions/StringExtensions.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::questions {

namespace {

constexpr double ColourSeconds = 0.25;

}  // namespace

void QuestionAnswerButton::Init(int answerIndex, std::string_view text, Action<int> click, int statsPercentage,
                                SpriteRef statsSprite) {
  // First, because it resets the statistics assigned below and clears the click listeners; without
  // it a reused button would answer one tap twice.
  Dispose();
  _answerIndex = answerIndex;
  _wasTapped = false;
  _buttonClick = std::move(click);
  _statsPercentage = statsPercentage;
  _statsSprite = std::move(statsSprite);
  _button->OnClick.Add({this, &QuestionAnswerButton::OnClick});
  _buttonText->Content = services::RemoveUnsupportedCharactersForTextComponent(text);
  // The namespace is needed, since AnswerIndex alone is the button's own method here.
  if (_correctAnswerMarker)
    _correctAnswerMarker->SetActive(answerIndex == questions::AnswerIndex::Correct &&
                                    HighlightCorrectAnswerHelper::HighlightCorrectAnswer());
  if (_userAMarker) _userAMarker->Hide();
  if (_userBMarker) _userBMarker->Hide();
  _feedbackFrame->Object().SetActive(false);
}

void QuestionAnswerButton::Dispose() {
  _statsPercentage = NoStatistics;
  _statsSprite = nullptr;
  StopColourTweens();
  // A frame still waiting for its delay would otherwise appear on the next question.
  CancelDelayedCalls();
  _button->OnClick.Clear();
  Disable();
}

void QuestionAnswerButton::OnClick() {
  if (!_buttonClick) return;
  // Before the callback, which may lead straight to SetAsCorrect, where this decides about the
  // sparks.
  _wasTapped = true;
  CountAnswer();  // first: the callback may set the button up for the next question
  _buttonClick(_answerIndex);
}

void QuestionAnswerButton::CountAnswer() const {
  std::string key = tracking::TrackingParameters::GetCategory();
  // Without a category the answer counts towards the game type.
  if (key.empty()) key = tracking::TrackingParameters::GetGameType();
  auto& statistics = tracking::VXStatsService::Instance();
  _answerIndex == questions::AnswerIndex::Correct ? statistics.TrackQCategoryCorrect(key)
                                                  : statistics.TrackQCategoryWrong(key);
}

void QuestionAnswerButton::OnPointerDown(const PointerEvent&) {
  if (AwaitsTap()) _buttonText->SetColour(_textColorPressedButton);
}

void QuestionAnswerButton::OnPointerUp(const PointerEvent&) {
  // Once a result is set, its text colour must survive the finger being lifted.
  if (_buttonState == ButtonState::Default) _buttonText->SetColour(_textColorDefault);
}

void QuestionAnswerButton::SetAsCorrect() {
  SetLook(ButtonState::Correct, _colorCorrect, _textColorCorrect, _correctClip);
  // Taking the flag back makes the sparks play once for a tap, and not at all on a right answer
  // that was merely revealed.
  if (_sparks && std::exchange(_wasTapped, false)) _sparks->Play();
}

void QuestionAnswerButton::SetAsWrong() { SetLook(ButtonState::Wrong, _colorWrong, _textColorWrong, _wrongClip); }

void QuestionAnswerButton::SetAsMissed() { AnimateFrameToColor(_colorCorrect, 0); }

void QuestionAnswerButton::SetAsDefault() {
  // Ends a flash still running, which would compete with the default colours.
  StopColourTweens();
  SetLook(ButtonState::Default, _colorDefault, _textColorDefault, _defaultClip);
  HideAnswerStats();
}

void QuestionAnswerButton::SetLook(ButtonState state, Colour background, Colour text, const ClipRef& clip) {
  AnimateToColor(background, text);
  TintStats(state);
  // The clip plays only when the state changes; colours and statistics are refreshed even if it
  // doesn't.
  if (std::exchange(_buttonState, state) != state) Replay(*_animation, clip);
}

void QuestionAnswerButton::AnimateToColor(Colour background, Colour text) {
  Tween::Colour(*_background, background, ColourSeconds);
  Tween::Colour(*_buttonText, text, ColourSeconds);
}

void QuestionAnswerButton::StopColourTweens() {
  Tween::StopAllOf(*_background);
  Tween::StopAllOf(*_buttonText);
}

void QuestionAnswerButton::FlashCorrectColor(float delay) {
  // A negative setting counts as 0. Both tweens share delay, length and number of ways, so
  // background and text stay in step.
  const int ways = std::max(_correctAnswerFlashAmount, 0);
  Tween::Colour(*_background, _colorCorrect, _correctAnswerFlashLength).Delay(delay).BackAndForth(ways);
  Tween::Colour(*_buttonText, _textColorCorrect, _correctAnswerFlashLength).Delay(delay).BackAndForth(ways);
}

void QuestionAnswerButton::AnimateFrameToColor(Colour colour, float delay) {
  CallAfter(delay, [this, colour] {
    _feedbackFrame->SetColour(colour);
    _feedbackFrame->Object().SetActive(true);
    Replay(*_animation, _animationClipShowFrame);
  });
}

void QuestionAnswerButton::MarkUserAnswer(const account::CosmeticsData& cosmetics, bool correct, float delay) {
  // The first marker if free, else the second. A marker counts as visible from the call of Show,
  // so two answers in quick succession get one each despite their delays. A third would take over
  // the second marker.
  const auto& marker = _userAMarker && !_userAMarker->IsVisible() ? _userAMarker : _userBMarker;
  if (marker) marker->Show(cosmetics, correct ? _colorCorrect : _colorWrong, delay);
}

void QuestionAnswerButton::ShowAnswerStats(int percentage, SpriteRef picture, bool animate, ButtonState state) {
  // A negative percentage means there is nothing to show, while 0 is a result like others.
  if (percentage < 0 || !_answerStats) return;
  TintStats(state);
  _answerStats->Show(percentage, std::move(picture), animate);
}

void QuestionAnswerButton::HideAnswerStats() {
  if (_answerStats) _answerStats->Hide();
}

void QuestionAnswerButton::TintStats(ButtonState state) {
  if (!_answerStats) return;
  switch (state) {
    case ButtonState::Default:
      return _answerStats->SetAsDefault();
    case ButtonState::Correct:
      return _answerStats->SetAsCorrect();
    case ButtonState::Wrong:
      return _answerStats->SetAsWrong();
  }
}

const Register<QuestionAnswerButton> registered;

}  // namespace vexmo::questions
