#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace vexmo::ui {

// A plain button with its label at hand.
class VXTextButton : public Button {
 public:
  Ref<vexmo::Text> Text;

  void Show(Action<> shown = {});
  void Hide();

  void CompleteTemplate() override;

  static constexpr auto Fields() { return ExtendFields<Button>(Optional("text", &VXTextButton::Text)); }
};

}  // namespace vexmo::ui
