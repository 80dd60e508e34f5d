#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/motion/Animator.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::economy {

// Lies over a control whose feature is still locked, and tells the level when it is tapped: the template "FeatureLock".
class UnlockableFeatureLock : public Component {
 public:
  void Init(const std::string& featureName);
  void OnLockedClick();

  void Awake() override { _button->OnClick.Add({this, &UnlockableFeatureLock::OnLockedClick}); }

  static constexpr auto Fields() {
    using L = UnlockableFeatureLock;
    return FieldTable(Field("button", &L::_button), Field("message", &L::_message), Field("bubble", &L::_bubble),
                      Field("group", &L::_group));
  }

 private:
  Ref<ui::VXButton> _button;
  Ref<Text> _message;
  Ref<Animator> _bubble;
  Ref<CanvasGroup> _group;
  int _unlockLevel = 0;
  DelayedCall _hide;
};

}  // namespace vexmo::economy
