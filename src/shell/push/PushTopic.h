/*
 * Shows one topic as a header with a toggle and passes taps on to the topic handler. Init has to
 * come first, as it sets the handler and connects the button.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "shell/push/TopicPushHandler.h"
#include "ui/widgets/toggles/ToggleComponent.h"

namespace vexmo::shell {

// A row that switches one topic on and off.
class PushTopic : public Component {
 public:
  void Init(std::string topicId, std::shared_ptr<TopicPushHandler> pushHandler, const std::string& header);

  static constexpr auto Fields() {
    return FieldTable(Field("toggle", &PushTopic::_toggle), Field("button", &PushTopic::_toggleButton),
                      Field("header", &PushTopic::_headerText));
  }

 private:
  // Flips the toggle first, then subscribes or unsubscribes by its new state.
  void ToggleButtonClicked();

  Ref<ui::ToggleComponent> _toggle;
  Ref<Button> _toggleButton;
  Ref<Text> _headerText;
  std::string _topicId;
  std::shared_ptr<TopicPushHandler> _pushHandler;
};

}  // namespace vexmo::shell
