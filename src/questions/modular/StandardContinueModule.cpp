#include "questions/modular/StandardContinueModule.h"

#include "services/audio/GameSounds.h"

namespace vexmo::questions {

const RegisterComponent<StandardContinueModule> continueModule("StandardContinueModule");

void StandardContinueModule::Awake() {
  _originalPosition = _continueButton->Transform().AnchoredPosition;
  _continueButton->Transform().AnchoredPosition = _originalPosition + _hiddenOffset;
}

void StandardContinueModule::SetOnClick(Target target) {
  const auto point = [&](Button& button) {
    button.OnClick.Clear();
    if (target) button.OnClick.Add({this, [target] { target(nullptr); }});
  };
  point(*_continueButton);
  for (const Ref<Button>& area : _tapToContinues) point(*area);
}

void StandardContinueModule::Show() {
  services::GameSounds::PlayQuestionContinueButtonAnimateIn();
  _continueButton->Object().SetActive(true);
  MoveTo(_originalPosition, Ease::OutQuart);
}

void StandardContinueModule::Hide() {
  services::GameSounds::PlayQuestionContinueButtonAnimateOut();
  MoveTo(_originalPosition + _hiddenOffset, Ease::InQuart);
}

void StandardContinueModule::MoveTo(Vector2 position, Ease ease) {
  _movement.Complete();
  _movement = Tween::AnchoredPosition(_continueButton->Object(), position, 0.4).Ease(ease);
}

void StandardContinueModule::OnStateChange(const QuestionData& data) {
  using enum QuestionContainerState;
  if (data.State == PreGame || data.State == AnswerSelected) Show();
  if (data.State == TransitionOut) Hide();
}

}  // namespace vexmo::questions
