#pragma once

#include "engine/motion/Tween.h"
#include "questions/modular/ContinueModule.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::questions {

// A button that rises from below, and areas that do the same when they are tapped.
class StandardContinueModule : public ContinueModule {
 public:
  void SetOnClick(Target target) override;
  void Show() override;
  void Hide() override;
  void OnStateChange(const QuestionData& data) override;

  void Awake() override;

  static constexpr auto Fields() {
    using M = StandardContinueModule;
    return FieldTable(Field("button", &M::_continueButton), Field("tapToContinues", &M::_tapToContinues),
                      Field("hiddenOffset", &M::_hiddenOffset));
  }

 private:
  void MoveTo(Vector2 position, Ease ease);

  Ref<ui::VXButton> _continueButton;
  std::vector<Ref<Button>> _tapToContinues;
  Vector2 _hiddenOffset{0, -300};

  Vector2 _originalPosition;
  Tween _movement;
};

}  // namespace vexmo::questions
