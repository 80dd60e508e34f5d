#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::solo {

// A popup of the puzzle's own scene, on the template "PuzzlePopup". It shows as it is made, and ends as it hides.
class PuzzlePopup : public Component {
 public:
  void Awake() override;

  static constexpr auto Fields() {
    using P = PuzzlePopup;
    return FieldTable(Field("closeButton", &P::_closeButton));
  }
  static constexpr auto Methods() { return MethodTable(Method("Close", &PuzzlePopup::OnClose)); }

 protected:
  virtual void OnClose() { Hide(); }
  void Hide(Action<> hidden = {});  // it takes no more taps
  void Leave();                     // for the map

 private:
  Ref<ui::VXButton> _closeButton;
};

}  // namespace vexmo::solo
