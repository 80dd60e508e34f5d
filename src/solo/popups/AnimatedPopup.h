#pragma once

#include "engine/canvas/Button.h"
#include "engine/motion/Animator.h"
#include "ui/views/UIViewController.h"

namespace vexmo::solo {

// A popup of the map that a tap anywhere moves on, and that plays its state "Outro" before it closes.
class AnimatedPopup : public ui::UIViewController {
 public:
  void Awake() override;

  static constexpr auto Fields() {
    using P = AnimatedPopup;
    return ExtendFields<UIViewController>(Field("backButton", &P::_backButton), Field("states", &P::_states),
                                          Field("outroDelay", &P::_outroDelay));
  }

 protected:
  virtual void OnTap() = 0;
  void PlayOutro();

  Ref<vexmo::Animator> _states;

 private:
  Ref<Button> _backButton;
  float _outroDelay = 0.3f;
};

}  // namespace vexmo::solo
