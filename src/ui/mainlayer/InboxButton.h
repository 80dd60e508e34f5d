/*
 * Declares a button that keeps a badge, a number and a spoken text in step with the inbox.
 * CompleteTemplate finds the parts that weren't set, and Start then attaches the click and the
 * refresh.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "platform/ScreenReaderElement.h"

namespace vexmo::ui {

// Tells how many messages the player hasn't read yet, and opens them.
class InboxButton : public Component {
 public:
  void Start() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using B = InboxButton;
    return FieldTable(Field("badge", &B::_badge), Field("count", &B::_messageCountText), Field("button", &B::_button),
                      Optional("spoken", &B::_accessibilityElement));
  }

 private:
  void UpdateMessageCount();
  void UpdateAccessibilityButton(int unreadMessages);
  void OnButtonClick();

  Ref<GameObject> _badge;
  Ref<Text> _messageCountText;
  Ref<Button> _button;
  // May stay null when the object has no such element; the spoken text is then skipped.
  Ref<platform::ScreenReaderElement> _accessibilityElement;
};

}  // namespace vexmo::ui
