#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/motion/Tween.h"
#include "events/modes/vudured/VuduredQuestionCardAnimatorController.h"
#include "questions/cards/CategoryHeader.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

enum class VuduredAnswerType { Swipe, Button };

// Shows a statement and follows the finger: far enough to the right it is judged true, to the left false.
class VuduredQuestionCard : public Component, public DragHandler {
 public:
  void Init(Action<bool> judged);
  void Reset();
  void DoSwipeHint();

  // Each calls back once the statement can be read: the card takes no judgement before LetAnswer, and one after it.
  void ShowFirstQuestion(const std::string& text, Action<> then);
  void AnimateNewQuestion(const std::string& text, Action<> then);
  void AnimateNewQuestionAfterBeingWrong(const std::string& text, Action<> then);

  void LetAnswer() { _canAnswer = true; }
  void AnsweredWrong();  // it comes back and takes no judgement
  bool CanAnswer() const { return _canAnswer; }
  Text& QuestionText() const { return *_question; }

  void Awake() override;
  void Update() override;
  void OnDrag(const PointerEvent& event) override;
  void OnDragEnd(const PointerEvent& event) override;
  void OnDisable() override { _drag.reset(); }

  static constexpr auto Fields() {
    using C = VuduredQuestionCard;
    return FieldTable(Field("question", &C::_question), Field("nextQuestion", &C::_question2), Field("card", &C::_card),
                      Field("stack", &C::_stack), Field("headers", &C::_headers),
                      Field("mixedCategoryId", &C::_mixedCategoryId), Field("trueIcon", &C::_trueIcon),
                      Field("falseIcon", &C::_falseIcon), Field("trueButton", &C::_trueButton),
                      Field("falseButton", &C::_falseButton), Field("movement", &C::_horizontalMovementMultiplier),
                      Field("tilt", &C::_rotationMultiplier), Field("threshold", &C::_activateAnswerThreshold));
  }

 private:
  float X() const { return _card->Transform.AnchoredPosition.x; }
  void SetDelta(float drag);
  void SetTrueOrFalseIcons(float drag);
  void Tilt() { _card->Transform.Rotation.z = -_rotationMultiplier * X(); }
  void OnRelease();
  void OnAnswer(bool judgedTrue, double seconds, VuduredAnswerType type);
  void MoveTo(float x, double seconds, const Ease& ease);
  void FadeSigns(float alpha, double seconds);
  Tween DoSwipe(float direction, double seconds, const Ease& ease);
  Routine ComeBack();
  Routine BringStatement(std::string text, Action<> then);

  Ref<Text> _question, _question2;
  Ref<GameObject> _card;
  Ref<VuduredQuestionCardAnimatorController> _stack;
  std::vector<Ref<questions::CategoryHeader>> _headers;
  std::string _mixedCategoryId;  // whose colour the headers take
  Ref<CanvasGroup> _trueIcon, _falseIcon;
  Ref<ui::VXButton> _trueButton, _falseButton;
  float _horizontalMovementMultiplier = 1.5f;
  float _rotationMultiplier = 0.05f;  // degrees a unit
  float _activateAnswerThreshold = 400;

  Action<bool> _judged;
  std::optional<float> _drag;  // how far the finger has gone since the statement opened
  bool _canAnswer = false;
  Tween _move;
};

}  // namespace vexmo::events
