/*
 * Moves a continue button between its place on screen and a hidden one as the question state
 * changes. Awake records the laid-out position and shifts the button away, so it has to run before
 * Show and Hide, which both go through MoveTo. SetOnClick gives the button and the tap areas the
 * same target.
 */
#include "engine/motion/Tween.h"
#include "questions/modular/ContinueModule.h"
#include "services/audio/GameSounds.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::questions {

// A button that rises from below, and areas that do the same when they are tapped.
class StandardContinueModule : public ContinueModule {
 public:
  void SetOnClick(Target target) override {
    const auto point = [&](Button& button) {
      // Cleared first, so a new target replaces the old one, and an empty target leaves the
      // buttons without any.
      button.OnClick.Clear();
      if (target) button.OnClick.Add({this, [target] { target(nullptr); }});
    };
    point(*_continueButton);
    for (const Ref<Button>& area : _tapToContinues) point(*area);
  }

  void Show() override {
    services::GameSounds::PlayQuestionContinueButtonAnimateIn();
    _continueButton->Object().SetActive(true);
    MoveTo(_originalPosition, Ease::OutQuart);
  }

  void Hide() override {
    services::GameSounds::PlayQuestionContinueButtonAnimateOut();
    // With the default offset a button laid out at y 40 goes to -260; its object stays active.
    MoveTo(_originalPosition + _hiddenOffset, Ease::InQuart);
  }

  void OnStateChange(const QuestionData& data) override {
    using enum QuestionContainerState;
    if (data.State == PreGame || data.State == AnswerSelected) Show();
    if (data.State == TransitionOut) Hide();
  }

  void Awake() override {
    _originalPosition = _continueButton->Transform().AnchoredPosition;
    _continueButton->Transform().AnchoredPosition = _originalPosition + _hiddenOffset;
  }

  static constexpr auto Fields() {
    using M = StandardContinueModule;
    return FieldTable(Field("button", &M::_continueButton), Field("tapToContinues", &M::_tapToContinues),
                      Field("hiddenOffset", &M::_hiddenOffset));
  }

 private:
  void MoveTo(Vector2 position, Ease ease) {
    // Ends a movement still under way, so two tweens don't pull at the same position.
    _movement.Complete();
    _movement = Tween::AnchoredPosition(_continueButton->Object(), position, 0.4).Ease(ease);
  }

  Ref<ui::VXButton> _continueButton;
  std::vector<Ref<Button>> _tapToContinues;
  Vector2 _hiddenOffset{0, -300};

  Vector2 _originalPosition;
  Tween _movement;
};

const Register<StandardContinueModule> registered;

}  // namespace vexmo::questions
