/*
 * Turns drags and button taps into one judgement per statement and animates the card. OnDrag adds
 * up the finger's way, Update moves the card after it, and letting go either judges or sends the
 * card back. A judgement flies the card out and calls _judged, whose owner answers with
 * AnsweredWrong or a new statement. _canAnswer gates all input, and _move holds the card's current
 * flight, so a new one stops the last.
 */
#include "events/modes/vudured/VuduredQuestionCard.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "services/texts/Localisation.h"
#include "tracking/Tracking.h"

namespace vexmo::events {

namespace {

constexpr float Distance = 1250;      // that a judged card flies
constexpr float SignsStayUpTo = 100;  // further out the other sign fades
constexpr float HalvingsPerSecond = 60;

}  // namespace

void VuduredQuestionCard::Awake() {
  const Colour colour = questions::CategorySpriteMapper::Instance().GetMap(_mixedCategoryId)->GetLeftColor();
  for (const auto& header : _headers) header->Show(services::Localisation::Text("vudured_name"), colour);
  _trueButton->OnClick.Add({this, [this] { OnAnswer(true, 0.4, VuduredAnswerType::Button); }});
  _falseButton->OnClick.Add({this, [this] { OnAnswer(false, 0.4, VuduredAnswerType::Button); }});
}

void VuduredQuestionCard::Init(Action<bool> judged) {
  _judged = std::move(judged);
  // Both texts stay hidden until a statement is set, while the cards come in.
  _question->SetAlpha(0);
  _question2->SetAlpha(0);
  _stack->AnimateInCards();
}

void VuduredQuestionCard::Reset() {
  // A flight still running would pull the card away from the place ResetCards gives it.
  _move.Stop();
  _stack->ResetCards();
}

void VuduredQuestionCard::DoSwipeHint() {
  // The moves are additive: 22 units right and then 22 left, which brings the card back to where
  // it began.
  DoSwipe(1, 0.45, Ease::InOutCubic).OnComplete({this, [this] { DoSwipe(-1, 0.35, Ease::OutBack.Overshooting(6)); }});
}

Tween VuduredQuestionCard::DoSwipe(float direction, double seconds, const Ease& ease) {
  Tween::Turn(*_card, -1.5f * direction, seconds).Ease(ease);
  return Tween::AnchoredPosition(*_card, OnlyX(22 * direction), seconds).Additive().Ease(ease);
}

void VuduredQuestionCard::ShowFirstQuestion(const std::string& text, Action<> then) {
  Reset();
  _question->Content = text;
  Tween::Alpha(*_question, 1, 0.5).OnComplete(std::move(then));
}

void VuduredQuestionCard::Update() {
  // A judgement by button or a time-out can come in mid-drag. Dropping the drag keeps SetDelta
  // from stopping the flight that follows.
  if (!_canAnswer) _drag.reset();
  // Done each frame rather than in OnDrag, so the card goes on catching up while the finger rests.
  if (_drag) SetDelta(*_drag);
}

void VuduredQuestionCard::OnDrag(const PointerEvent& event) {
  if (_canAnswer) _drag = _drag.value_or(0) + event.movement.x;
}

void VuduredQuestionCard::OnDragEnd(const PointerEvent&) {
  // A release counts only if a drag was open, and clears it.
  if (std::exchange(_drag, std::nullopt)) OnRelease();
}

void VuduredQuestionCard::SetDelta(float drag) {
  _move.Stop();
  // Makes the pace independent of the frame rate: at 60 frames a second the card covers half of
  // the remaining way each frame, at 30 frames three quarters.
  const float share = 1 - std::pow(0.5f, float(Clock::DeltaTime()) * HalvingsPerSecond);
  _card->Transform.AnchoredPosition.x = Mix(X(), drag * _horizontalMovementMultiplier, share);
  Tilt();
  SetTrueOrFalseIcons(drag);
}

void VuduredQuestionCard::SetTrueOrFalseIcons(float drag) {
  Tween::StopAllOf(*_trueIcon);
  Tween::StopAllOf(*_falseIcon);
  // Full up to 100 units and falling from there: 0.5 at 200, 0.25 at 400.
  const float faded = SignsStayUpTo / std::max(SignsStayUpTo, std::abs(X()));
  _trueIcon->Alpha = drag > 0 ? 1 : faded;
  _falseIcon->Alpha = drag > 0 ? faded : 1;
}

void VuduredQuestionCard::OnRelease() {
  // The card's own position decides, not the finger's. With the multiplier of 1.5 a slow drag of
  // 270 units leads to 405, just past a threshold of 400.
  if (std::abs(X()) > _activateAnswerThreshold) return OnAnswer(X() > 0, 0.3, VuduredAnswerType::Swipe);
  FadeSigns(1, 0.5);
  MoveTo(0, 0.25, Ease::OutBack);
}

void VuduredQuestionCard::OnAnswer(bool judgedTrue, double seconds, VuduredAnswerType type) {
  // The first judgement closes the card, so a tap during a swipe cannot judge the same statement
  // twice.
  if (!std::exchange(_canAnswer, false)) return;
  tracking::Tracking::TrackVuduredAnswer(type == VuduredAnswerType::Swipe ? "Swipe" : "Button");
  // Has to start before _judged, since that can lead to ComeBack, which waits for this flight.
  MoveTo(judgedTrue ? Distance : -Distance, seconds, Ease::Linear);
  _judged(judgedTrue);
}

void VuduredQuestionCard::MoveTo(float x, double seconds, const Ease& ease) {
  _move.Stop();
  _move = Tween::AnchoredPosition(*_card, OnlyX(x), seconds).Ease(ease).OnUpdate({this, &VuduredQuestionCard::Tilt});
}

void VuduredQuestionCard::FadeSigns(float alpha, double seconds) {
  for (CanvasGroup* sign : {_trueIcon.Get(), _falseIcon.Get()}) {
    Tween::StopAllOf(*sign);
    Tween::Alpha(*sign, alpha, seconds);
  }
}

void VuduredQuestionCard::AnsweredWrong() {
  // After a time-out nothing was judged on the card, so it is still open here.
  _canAnswer = false;
  StartRoutine(ComeBack());
}

Routine VuduredQuestionCard::ComeBack() {
  // Lets the flight out end first; the return would otherwise cut it short.
  co_await _move;
  MoveTo(0, 0.65, Ease::OutBack.Overshooting(0.5f));
  FadeSigns(0, 0.2);
}

void VuduredQuestionCard::AnimateNewQuestion(const std::string& text, Action<> then) {
  // Ends a ComeBack that is still waiting, which would otherwise move the card back later.
  StopRoutines();
  StartRoutine(BringStatement(text, std::move(then)));
}

void VuduredQuestionCard::AnimateNewQuestionAfterBeingWrong(const std::string& text, Action<> then) {
  AnimateNewQuestion(text, std::move(then));
  // Comes after AnimateNewQuestion, which has by then stopped ComeBack, so nothing competes for
  // the card.
  MoveTo(-Distance, 0.35, Ease::InBack.Overshooting(0.3f));
}

// The second card moves to the front with the statement; then the first takes its place unseen.
Routine VuduredQuestionCard::BringStatement(std::string text, Action<> then) {
  co_await NextFrame();
  _question2->Content = text;
  Tween fade = Tween::Alpha(*_question2, 1, 0.4);
  co_await _stack->AnimateNewQuestion();

  // From here to the next wait all happens in one go: the front card returns with the same text
  // the second one showed, so the change cannot be seen.
  Reset();
  fade.Stop();
  _question2->SetAlpha(0);
  _question2->Content.clear();
  _question->SetAlpha(1);
  _question->Content = text;
  // The signs may be left at different strengths by the last swipe, so both start from zero.
  _trueIcon->Alpha = _falseIcon->Alpha = 0;
  FadeSigns(1, 0.3);
  // The owner opens the card in this callback, by which time the signs are back.
  co_await Seconds{0.3};
  then();
}

const Register<VuduredQuestionCard> registered;

}  // namespace vexmo::events
