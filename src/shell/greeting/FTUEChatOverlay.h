/*
 * Holds the greeting's scene references, its messages and the state that decides what a tap does.
 * Init has to be called, since the first message is scheduled there.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "shell/greeting/FTUEChatMessageController.h"
#include "ui/views/UIViewController.h"

namespace vexmo::shell {

// Greets a new player with a few words, one bubble a tap.
class FTUEChatOverlay : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef&) override {}
  void Init(Action<float> onComplete);  // told the seconds until the overlay has gone

  static constexpr auto Fields() {
    using O = FTUEChatOverlay;
    return ExtendFields<UIViewController>(Field("button", &O::_button), Field("tapLabel", &O::_tapLabel),
                                          Field("shadow", &O::_shadow), Field("floor", &O::_floor),
                                          Field("group", &O::_group), Field("messages", &O::_messageController));
  }

 private:
  // OnTap ignores taps in Intro, which lasts until the first message is shown, and in Outro.
  // Between them the state alternates with each message.
  enum class State { Intro, TapToContinue, AnimatingMessage, Outro };

  void BeginIntro();
  void OnMessageShown();
  void OnTap();
  Routine Close();

  Ref<Button> _button;
  Ref<Graphic> _tapLabel, _shadow, _floor;
  Ref<CanvasGroup> _group;
  Ref<FTUEChatMessageController> _messageController;

  std::vector<FTUEChatMessage> _messages;
  // Equals the size of _messages once the last one has been tapped away.
  size_t _currentMessageIndex = 0;
  State _state = State::Intro;
  Action<float> _onComplete;
};

}  // namespace vexmo::shell
